#pragma once
#include <coroutine>
#include <exception>
#include <functional>

namespace engine {

/// When in the frame a wait tests its condition.
enum class Phase {
    EarlyUpdate, ///< before the components' updates: clocks that the frame's logic reads
    Update,      ///< after them; where nearly everything waits
    AfterLayout, ///< after UI layout and before drawing
};

/// Resumes coroutines. A continuation never runs inside the call that made it due: it is queued and runs in order once
/// the engine regains control, so long chains use no stack.
class Scheduler {
  public:
    /// A coroutine waiting for a condition. It lives in the coroutine's frame, so waiting allocates nothing.
    class Waiter {
      public:
        /// Returns true when the coroutine should resume.
        virtual bool Test() noexcept = 0;

      protected:
        ~Waiter() = default;

      private:
        friend class Scheduler;
        std::coroutine_handle<> _coroutine;
    };

    static void Add(Phase phase, Waiter& waiter, std::coroutine_handle<> coroutine);
    static void Resume(std::coroutine_handle<> coroutine);

    /// Tests the waiters present when the phase began, in order, resuming each before testing the next.
    static void Run(Phase phase);

    /// Resumes the queued coroutines. The engine calls it after every call into the game.
    static void RunDue();

    /// Calls into the game, logs any exception, then resumes the queued coroutines.
    template <class F> static void Call(F&& call) noexcept {
        try {
            call();
        } catch (...) {
            ReportUnobserved(std::current_exception());
        }
        RunDue();
    }

    /// Receives the exceptions of tasks that nobody awaited. The default logs them.
    static void SetUnobservedErrorHandler(std::function<void(std::exception_ptr)> handler);
    static void ReportUnobserved(std::exception_ptr error) noexcept;

    /// Destroys every waiting coroutine. For the end of the program and of tests.
    static void Shutdown();

    /// A running task without an owner. `Shutdown` destroys these; each other task is owned by one of them.
    struct Detached {
        std::coroutine_handle<> coroutine;
        Detached* previous = nullptr;
        Detached* next = nullptr;
    };
    static void Detach(Detached& task);
    static void Forget(Detached& task);
};

} // namespace engine
