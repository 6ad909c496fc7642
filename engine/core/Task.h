#pragma once
#include "engine/core/Cancellation.h"
#include "engine/core/Object.h"
#include "engine/core/Scheduler.h"
#include "engine/core/Time.h"

#include <optional>
#include <span>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

namespace engine {

/// An asynchronous operation: a coroutine that starts at the call and runs on the main thread until its first wait.
/// Await it once, or drop it to let it continue detached; a detached task's exception goes to
/// `Scheduler::ReportUnobserved`.
///
/// A member coroutine of an `Object` or a `Retained` pins `this` until it ends. Parameters must be values or `Ptr`, and
/// a lambda coroutine must be called through `Hold`. The compiler rejects anything else.
template <class T = void> class Task;

/// Proof that a lambda coroutine was called through `Hold`, which keeps its captures.
class Held {
    Held() = default;
    template <class F> friend auto Hold(F function) -> std::invoke_result_t<F&, Held>;
    friend class Component;
};

namespace detail {

template <class T>
concept Complete = requires { sizeof(T); };

template <class T>
constexpr bool IsView =
    std::is_same_v<T, std::string_view> || (std::is_pointer_v<T> && !std::is_function_v<std::remove_pointer_t<T>>);
template <class T, size_t N> constexpr bool IsView<std::span<T, N>> = true;

// The first "parameter" of a member is a reference to *this, which the promise keeps. A lambda's own type is still
// incomplete while its body is compiled: that is how lambdas are recognised.
template <class P> constexpr bool IsLambda() {
    if constexpr (std::is_reference_v<P>)
        return !Complete<std::remove_cvref_t<P>>;
    else
        return false;
}

template <class P> constexpr bool IsSafeParameter() {
    using T = std::remove_cvref_t<P>;
    if constexpr (IsLambda<P>())
        return true;
    else if constexpr (std::is_reference_v<P>)
        return std::is_base_of_v<Object, T> || std::is_base_of_v<Retained, T>;
    else
        return !IsView<T>;
}

template <class... P> constexpr bool IsHeldLambda() {
    if constexpr (sizeof...(P) == 0)
        return true;
    else
        return !IsLambda<std::tuple_element_t<0, std::tuple<P...>>>() || (std::is_same_v<P, Held> || ...);
}

struct PromiseBase {
    PromiseBase() = default;
    template <class Owner, class... P> explicit PromiseBase(const Owner& owner, const P&...) {
        if constexpr (std::is_base_of_v<Object, Owner>)
            objectOwner.emplace(&owner);
        else if constexpr (std::is_base_of_v<Retained, Owner>)
            retainedOwner = owner.shared_from_this();
    }

    struct Final {
        bool detached;
        bool await_ready() const noexcept { return detached; }
        template <class P> void await_suspend(std::coroutine_handle<P> self) const noexcept {
            if (self.promise().continuation)
                Scheduler::Resume(self.promise().continuation);
        }
        void await_resume() const noexcept {}
    };

    std::suspend_never initial_suspend() const noexcept { return {}; }
    Final final_suspend() noexcept {
        if (detached) {
            Scheduler::Forget(link);
            ReportUnobserved();
        }
        return {detached};
    }
    void unhandled_exception() noexcept { error = std::current_exception(); }
    void ReportUnobserved() noexcept {
        if (error)
            Scheduler::ReportUnobserved(std::exchange(error, nullptr));
    }

    std::coroutine_handle<> continuation;
    std::exception_ptr error;
    Scheduler::Detached link;
    bool detached = false;
    std::optional<Pin> objectOwner;
    std::shared_ptr<const Retained> retainedOwner;
};

template <class T> struct Promise : PromiseBase {
    using PromiseBase::PromiseBase;
    Task<T> get_return_object() noexcept;
    template <class U = T> void return_value(U&& result) { value.emplace(std::forward<U>(result)); }
    T Take() { return std::move(*value); }

    std::optional<T> value;
};

template <> struct Promise<void> : PromiseBase {
    using PromiseBase::PromiseBase;
    Task<void> get_return_object() noexcept;
    void return_void() const noexcept {}
    void Take() const {}
};

} // namespace detail

template <class T> class [[nodiscard("await the task, or let it run on with Forget()")]] Task {
  public:
    using promise_type = detail::Promise<T>;
    using Result = T;

    Task(Task&& other) noexcept : _coroutine(std::exchange(other._coroutine, nullptr)) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(_coroutine, other._coroutine);
        return *this;
    }
    ~Task() { Forget(); }

    bool IsDone() const { return !_coroutine || _coroutine.done(); }

    /// Detaches the task, which keeps running.
    void Forget() {
        auto coroutine = std::exchange(_coroutine, nullptr);
        if (!coroutine)
            return;
        auto& promise = coroutine.promise();
        if (coroutine.done()) {
            promise.ReportUnobserved();
            coroutine.destroy();
        } else {
            promise.detached = true;
            promise.link.coroutine = coroutine;
            Scheduler::Detach(promise.link);
        }
    }

    auto operator co_await() {
        if (!_coroutine)
            throw std::logic_error("a task is awaited once");
        return Awaiter{std::exchange(_coroutine, nullptr)};
    }

  private:
    friend promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;
    explicit Task(Coroutine coroutine) noexcept : _coroutine(coroutine) {}

    class Awaiter {
      public:
        explicit Awaiter(Coroutine coroutine) : _coroutine(coroutine) {}
        Awaiter(Awaiter&& other) noexcept : _coroutine(std::exchange(other._coroutine, nullptr)) {}
        Awaiter& operator=(Awaiter&&) = delete;
        ~Awaiter() {
            if (_coroutine)
                _coroutine.destroy();
        }
        bool await_ready() const noexcept { return _coroutine.done(); }
        void await_suspend(std::coroutine_handle<> waiting) noexcept { _coroutine.promise().continuation = waiting; }
        T await_resume() {
            auto& promise = _coroutine.promise();
            if (promise.error)
                std::rethrow_exception(std::exchange(promise.error, nullptr));
            return promise.Take();
        }

      private:
        Coroutine _coroutine;
    };

    Coroutine _coroutine;
};

template <class T> Task<T> detail::Promise<T>::get_return_object() noexcept {
    return Task<T>(std::coroutine_handle<Promise<T>>::from_promise(*this));
}
inline Task<void> detail::Promise<void>::get_return_object() noexcept {
    return Task<void>(std::coroutine_handle<Promise<void>>::from_promise(*this));
}

} // namespace engine

template <class T, class... P> struct std::coroutine_traits<engine::Task<T>, P...> {
    static_assert((engine::detail::IsSafeParameter<P>() && ...),
                  "a coroutine outlives its call: it takes values or Ptr, no references, raw pointers or views");
    static_assert(engine::detail::IsHeldLambda<P...>(),
                  "a lambda coroutine takes Held and is called through Hold, which keeps its captures");
    using promise_type = engine::detail::Promise<T>;
};

namespace engine {

/// Calls a lambda coroutine and keeps its captures until it ends: `Hold([=](Held) -> Task<> { ... })`. Inside a
/// component this finds `Component::Hold`, which keeps the component as well.
template <class F> auto Hold(F function) -> std::invoke_result_t<F&, Held> { co_return co_await function(Held{}); }

/// An already completed task.
inline Task<> Done() { co_return; }
template <class T> Task<T> Done(T value) { co_return value; }

// ---- waits
// A wait tests its condition first when its phase comes next, never inside the call. Once its token is cancelled, it
// throws OperationCanceled in the same phase.

template <class F> class ConditionWait final : Scheduler::Waiter {
  public:
    ConditionWait(F condition, CancellationToken token, Phase phase)
        : _condition(std::move(condition)), _token(std::move(token)), _phase(phase) {}

    bool await_ready() const {
        _token.ThrowIfCanceled();
        return false;
    }
    void await_suspend(std::coroutine_handle<> coroutine) { Scheduler::Add(_phase, *this, coroutine); }
    void await_resume() const {
        if (_error)
            std::rethrow_exception(_error);
        _token.ThrowIfCanceled();
    }

  private:
    bool Test() noexcept override {
        if (_token.IsCanceled())
            return true;
        try {
            return _condition();
        } catch (...) {
            _error = std::current_exception();
            return true;
        }
    }

    F _condition;
    CancellationToken _token;
    Phase _phase;
    std::exception_ptr _error;
};

/// Waits until the condition holds.
template <class F> ConditionWait<F> Until(F condition, CancellationToken token = {}, Phase phase = Phase::Update) {
    return {std::move(condition), std::move(token), phase};
}

/// Waits as long as the condition holds.
template <class F> auto While(F condition, CancellationToken token = {}, Phase phase = Phase::Update) {
    return Until([condition = std::move(condition)]() mutable { return !condition(); }, std::move(token), phase);
}

inline auto NextFrame(CancellationToken token = {}, Phase phase = Phase::Update) {
    return Until([] { return true; }, std::move(token), phase);
}

/// Waits for this frame's UI layout, or for the next frame's if it has already run.
inline auto AfterLayout(CancellationToken token = {}) { return NextFrame(std::move(token), Phase::AfterLayout); }

/// Waits for seconds of game time.
inline auto Delay(double seconds, CancellationToken token = {}) {
    return Until([end = Time::Now() + seconds] { return Time::Now() >= end; }, std::move(token));
}

/// Waits for seconds of real time, which continues while the game is paused.
inline auto RealDelay(double seconds, CancellationToken token = {}) {
    return Until([end = Time::RealNow() + seconds] { return Time::RealNow() >= end; }, std::move(token));
}

// ---- completion

namespace detail {
struct Nothing {};
} // namespace detail

/// A result that is set once, later (a promise). Copies share it; any number of tasks may await it, before or after.
template <class T = void> class Completion {
    using Value = std::conditional_t<std::is_void_v<T>, detail::Nothing, T>;

  public:
    /// Each returns false and does nothing if the result is already set.
    bool Set()
    requires std::is_void_v<T>
    {
        return Finish([](State& state) { state.value.emplace(); });
    }
    template <class U = Value>
    requires(!std::is_void_v<T>)
    bool Set(U&& value) {
        return Finish([&](State& state) { state.value.emplace(std::forward<U>(value)); });
    }
    bool SetError(std::exception_ptr error) {
        return Finish([&](State& state) { state.error = std::move(error); });
    }
    bool SetCanceled() { return SetError(std::make_exception_ptr(OperationCanceled())); }

    bool IsSet() const { return _state->IsSet(); }

    /// Waits for the result, or until the token is cancelled.
    Task<T> Wait(CancellationToken token) const {
        return Hold([completion = *this, token = std::move(token)](Held) -> Task<T> {
            co_await Until([completion] { return completion.IsSet(); }, token);
            co_return co_await completion;
        });
    }

    auto operator co_await() const { return Awaiter{_state}; }

  private:
    struct State {
        bool IsSet() const { return value || error; }
        std::optional<Value> value;
        std::exception_ptr error;
        std::vector<std::coroutine_handle<>> waiting;
    };
    struct Awaiter {
        std::shared_ptr<State> state;
        bool await_ready() const { return state->IsSet(); }
        void await_suspend(std::coroutine_handle<> coroutine) const { state->waiting.push_back(coroutine); }
        T await_resume() const {
            if (state->error)
                std::rethrow_exception(state->error);
            if constexpr (!std::is_void_v<T>)
                return *state->value;
        }
    };

  public:
    Completion() : _state(std::make_shared<State>()) {}

  private:
    template <class F> bool Finish(F fill) {
        auto state = _state; // a resumed coroutine may destroy this
        if (state->IsSet())
            return false;
        fill(*state);
        for (auto coroutine : std::exchange(state->waiting, {}))
            Scheduler::Resume(coroutine);
        return true;
    }

    std::shared_ptr<State> _state;
};

// ---- several at once

/// Waits for all tasks, then rethrows the first exception, if any.
inline Task<> WhenAll(std::vector<Task<>> tasks) {
    std::exception_ptr error;
    for (auto& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            if (!error)
                error = std::current_exception();
        }
    }
    if (error)
        std::rethrow_exception(error);
}

/// Like the above, returning the results in task order.
template <class T> Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
    std::vector<std::optional<T>> results;
    std::exception_ptr error;
    for (auto& task : tasks) {
        auto& result = results.emplace_back();
        try {
            result.emplace(co_await task);
        } catch (...) {
            if (!error)
                error = std::current_exception();
        }
    }
    if (error)
        std::rethrow_exception(error);
    std::vector<T> values;
    values.reserve(results.size());
    for (auto& result : results)
        values.push_back(std::move(*result));
    co_return values;
}

template <class... T>
requires(std::is_same_v<T, Task<>> && ...)
Task<> WhenAll(T... tasks) {
    std::vector<Task<>> list;
    (list.push_back(std::move(tasks)), ...);
    return WhenAll(std::move(list));
}

/// Waits for the first task to finish and returns its index; the others keep running.
inline Task<size_t> WhenAny(std::vector<Task<>> tasks) {
    Completion<size_t> first;
    for (size_t i = 0; i < tasks.size(); ++i)
        Hold([first, i, task = std::move(tasks[i])](Held) mutable -> Task<> {
            try {
                co_await task;
            } catch (...) {
                if (!first.SetError(std::current_exception()))
                    throw;
            }
            first.Set(i);
        }).Forget();
    co_return co_await first;
}

template <class... T>
requires(std::is_same_v<T, Task<>> && ...)
Task<size_t> WhenAny(T... tasks) {
    std::vector<Task<>> list;
    (list.push_back(std::move(tasks)), ...);
    return WhenAny(std::move(list));
}

} // namespace engine
