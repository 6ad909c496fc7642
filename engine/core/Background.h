#pragma once
#include "engine/core/Task.h"

#include <functional>
#include <string>

namespace engine {

/// Runs work on other threads and delivers results to the main thread.
///
/// On the test clock a frame starts only when no work is pending (see `Pending`), so headless runs are deterministic on
/// any machine.
class Background {
  public:
    /// Runs a function on a worker thread and returns its result, or rethrows its exception, on the main thread. It
    /// must own its data: capture values that nothing else modifies.
    template <class F> static Task<std::invoke_result_t<F&>> Run(std::string name, F function) {
        using Result = std::invoke_result_t<F&>;
        Completion<Result> completion;
        Start([pending = std::make_shared<Pending>(std::move(name)), completion,
               function = std::move(function)]() mutable {
            std::function<void()> finish;
            try {
                if constexpr (std::is_void_v<Result>) {
                    function();
                    finish = [completion] { Completion<Result>(completion).Set(); };
                } else {
                    auto result = std::make_shared<Result>(function());
                    finish = [completion, result] { Completion<Result>(completion).Set(std::move(*result)); };
                }
            } catch (...) {
                finish = [completion, error = std::current_exception()] {
                    Completion<Result>(completion).SetError(error);
                };
            }
            Deliver([pending = std::move(pending), finish = std::move(finish)] { finish(); });
        });
        return Hold([completion](Held) -> Task<Result> { co_return co_await completion; });
    }

    /// Runs a function on a worker thread, fire and forget. Its exceptions are not caught.
    static void Start(std::function<void()> work);

    /// Queues a function for the main thread at the start of the next frame. Thread-safe.
    static void Deliver(std::function<void()> function);

    /// Marks work that another thread is doing for the main thread. Deliver it together with the result.
    class Pending {
      public:
        explicit Pending(std::string name);
        Pending(const Pending&) = delete;
        Pending& operator=(const Pending&) = delete;
        ~Pending();

      private:
        int _id;
    };

    /// Runs the delivered functions. Only the frame loop calls these.
    static void RunDelivered();
    /// Waits until nothing is pending first; after that many real seconds it throws, naming the pending work.
    static void RunAllDelivered(double seconds);

    /// Joins the worker threads after their current work; queued work is dropped.
    static void Shutdown();
};

} // namespace engine
