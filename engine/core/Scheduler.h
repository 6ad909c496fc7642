#pragma once
#include <coroutine>
#include <exception>
#include <functional>

namespace engine {

/// When in the frame a wait tests its condition.
enum class Phase {
    EarlyUpdate, ///< before the components' updates: clocks that the frame's logic reads
    Update,      ///< after them; where nearly everything waits
    AfterLayout, ///< once the interface has its sizes and before it is drawn
};

/// Resumes coroutines. A continuation never runs inside the call that made it due: it runs as soon as the engine has
/// control again, in the order in which they became due, so that a million that end at once need no stack.
class Scheduler {
  public:
    /// A coroutine that waits for a condition. It lives in the frame of that coroutine: waiting allocates nothing.
    class Waiter {
      public:
        /// True when the coroutine shall go on.
        virtual bool Test() noexcept = 0;

      protected:
        ~Waiter() = default;

      private:
        friend class Scheduler;
        std::coroutine_handle<> _coroutine;
    };

    static void Add(Phase phase, Waiter& waiter, std::coroutine_handle<> coroutine);
    static void Resume(std::coroutine_handle<> coroutine);

    /// Tests what waited when the phase began, in that order; each is tested and resumed before the next is tested.
    static void Run(Phase phase);

    /// Resumes what is due. The engine calls it after every call that it makes into the game.
    static void RunDue();

    /// Calls into the game: an error that it raises is reported, and what became due is resumed.
    template <class F> static void Call(F&& call) noexcept {
        try {
            call();
        } catch (...) {
            ReportUnobserved(std::current_exception());
        }
        RunDue();
    }

    /// Hears the errors of tasks that nobody awaited. The default writes them to the log.
    static void SetUnobservedErrorHandler(std::function<void(std::exception_ptr)> handler);
    static void ReportUnobserved(std::exception_ptr error) noexcept;

    /// Ends every coroutine that still waits, as if its frame went out of scope. For the end of the program and of
    /// tests.
    static void Shutdown();

    /// A running task that nobody holds. Shutdown ends these; every other is owned by one of them.
    struct Detached {
        std::coroutine_handle<> coroutine;
        Detached* previous = nullptr;
        Detached* next = nullptr;
    };
    static void Detach(Detached& task);
    static void Forget(Detached& task);
};

} // namespace engine
