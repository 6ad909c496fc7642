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
        constexpr bool HasResult = !std::is_void_v<Result>;
        struct Job {
            Completion<> done;
            std::optional<std::conditional_t<HasResult, Result, detail::Nothing>> result;
        };
        auto job = std::make_shared<Job>();
        Start([pending = std::make_shared<Pending>(std::move(name)), job, function = std::move(function)]() mutable {
            std::exception_ptr error;
            try {
                if constexpr (HasResult)
                    job->result.emplace(function());
                else
                    function();
            } catch (...) {
                error = std::current_exception();
            }
            // The worker keeps no share of the job, so the result is only ever destroyed on the main thread.
            Deliver([pending = std::move(pending), job = std::move(job), error] {
                error ? job->done.SetError(error) : job->done.Set();
            });
        });
        return Hold([job](Held) -> Task<Result> {
            co_await job->done;
            if constexpr (HasResult)
                co_return std::move(*job->result);
        });
    }

    /// Starts all worker threads now instead of one by one. While a library loads, the system starts none.
    static void StartWorkers();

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

    /// Set while the player can only wait, for example for a screen that loads.
    ///
    /// What a delivery continues often needs another thread again: a file names others, and these name pictures. Each
    /// such step would take a frame. While the player waits, a frame instead goes on with what arrives in its first
    /// part.
    static void SetAwaited(bool value);

    /// Runs the delivered functions. While the player waits, it goes on for up to that many seconds. Only the
    /// application calls these.
    static void RunDelivered(double seconds = 0);
    /// Goes on until nothing is pending; after that many real seconds it throws, naming the pending work.
    static void RunAllDelivered(double seconds);

    /// Joins the worker threads after their current work; queued work is dropped.
    static void Shutdown();
};

} // namespace engine
