#pragma once
#include "engine/core/Task.h"

namespace engine {

// C++ cannot await inside a `catch`; these can. Their functions may return a task, or be a lambda coroutine.

namespace detail {

/// A task that can only be awaited, so that its caller keeps what the functions refer to, such as `this`.
template <class T> class [[nodiscard("await it")]] Awaited {
  public:
    explicit Awaited(Task<T> task) : _task(std::move(task)) {}
    auto operator co_await() && { return _task.operator co_await(); }

  private:
    Task<T> _task;
};

template <class F> Task<> Start(F function) {
    if constexpr (std::is_invocable_v<F&, Held>)
        return Hold(std::move(function));
    else if constexpr (std::is_same_v<std::invoke_result_t<F&>, Task<>>)
        return function();
    else
        return function(), Done();
}

template <class T, class F> Task<T> RunFinally(Task<T> task, F cleanUp) {
    std::optional<std::conditional_t<std::is_void_v<T>, Nothing, T>> result;
    std::exception_ptr error;
    try {
        if constexpr (std::is_void_v<T>)
            co_await task;
        else
            result.emplace(co_await task);
    } catch (...) {
        error = std::current_exception();
    }
    try {
        co_await Start(std::move(cleanUp));
    } catch (...) {
        if (!error)
            throw;
        Scheduler::ReportUnobserved(std::current_exception());
    }
    if (error)
        std::rethrow_exception(error);
    if constexpr (!std::is_void_v<T>)
        co_return std::move(*result);
}

template <class E, class T, class F> Task<T> RunOnError(Task<T> task, F answer) {
    std::exception_ptr error;
    std::optional<Task<>> answering;
    try {
        co_return co_await task;
    } catch (const E& raised) {
        if constexpr (std::is_same_v<E, Error>)
            if (dynamic_cast<const OperationCanceled*>(&raised))
                throw;
        error = std::current_exception();
        if constexpr (std::is_invocable_v<F&, const E&>)
            answering = Start([&] { return answer(raised); });
        else
            answering = Start(std::move(answer));
    }
    co_await *answering;
    std::rethrow_exception(error);
}

} // namespace detail

/// Awaits the task, then runs the clean-up, also after an error or a cancellation. Returns the task's result or throws
/// its error: `co_await Finally(SendAsync(), [popup] { return popup->HideAsync(); })`. Where the clean-up awaits
/// nothing, `Disposing` is simpler.
template <class T, class F> detail::Awaited<T> Finally(Task<T> task, F cleanUp) {
    return detail::Awaited<T>(detail::RunFinally(std::move(task), std::move(cleanUp)));
}

/// Awaits the task. If it throws an `E`, runs `answer`, which may take the error, before the error continues. An
/// `Error` is any failure, and a `std::exception` also a cancellation: `co_await OnError<RpcException>(SendAsync(),
/// [](const RpcException& refusal) { return ExplainAsync(refusal); })`.
template <class E, class T, class F> detail::Awaited<T> OnError(Task<T> task, F answer) {
    return detail::Awaited<T>(detail::RunOnError<E>(std::move(task), std::move(answer)));
}

} // namespace engine
