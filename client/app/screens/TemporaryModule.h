#pragma once
#include "client/app/screens/ZavModuleBase.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

/// Loads a module over the screen and unloads it when `use` ends, also after an error. If the screen changes earlier,
/// the module is unloaded with it, and waits for its controls are cancelled. `initialize` runs before the module is
/// shown.
template <class T, class F>
auto UseModuleAsync(std::function<void(T&)> initialize, F use) -> std::invoke_result_t<F, Ptr<T>> {
    using Result = typename std::invoke_result_t<F, Ptr<T>>::Result;
    const SceneManager::Initializer<T> initializer = [initialize](T& module) {
        if (initialize)
            initialize(module);
        return Done();
    };
    auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // until `use` listens for input
    const Ptr<T> module = co_await SceneManager::LoadModuleAsync<T>(initializer);
    std::optional<std::conditional_t<std::is_void_v<Result>, Unit, Result>> result;
    std::exception_ptr error;
    try {
        auto task = use(module);
        block.Dispose();
        if constexpr (std::is_void_v<Result>)
            co_await task;
        else
            result = co_await task;
    } catch (...) {
        error = std::current_exception();
    }
    if (module)
        co_await SceneManager::UnloadModuleAsync(module);
    if (error)
        std::rethrow_exception(error);
    if constexpr (!std::is_void_v<Result>)
        co_return std::move(*result);
}

} // namespace Zav
