#pragma once
#include "engine/core/Task.h"

#include <functional>
#include <string>

namespace engine {

/// Work on other threads, and the way back to the main thread.
///
/// On the test clock a frame begins only when everything that was given away has come back (see `Pending`), so a
/// headless run does the same in every run, however fast the machine is.
class Background {
  public:
    /// Runs a function on a worker thread and gives its result, or its error, on the main thread. It owns what it
    /// touches: captures are values that nobody else changes meanwhile.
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

    /// Runs a function on a worker thread. Nobody waits for it, hears of its end or catches its errors.
    static void Start(std::function<void()> work);

    /// Calls a function on the main thread at the beginning of the next frame. Any thread may ask.
    static void Deliver(std::function<void()> function);

    /// Something that another thread still does for the main thread. Its end is delivered with the result.
    class Pending {
      public:
        explicit Pending(std::string name);
        Pending(const Pending&) = delete;
        Pending& operator=(const Pending&) = delete;
        ~Pending();

      private:
        int _id;
    };

    /// Runs what was delivered. Only the frame loop calls these.
    static void RunDelivered();
    /// First waits until nothing is pending; raises an error that names what is missing after so many real seconds.
    static void RunAllDelivered(double seconds);

    /// Ends the worker threads after the work that they have begun; what was not begun is dropped.
    static void Shutdown();
};

} // namespace engine
