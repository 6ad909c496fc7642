#pragma once
#include "client/app/screens/ZavModuleBase.h"

namespace Zav {

/// Loads a module over the screen, and unloads it when `use` has ended, also after an error. A change of screens takes
/// the module away earlier; waits for its controls are cancelled then.
template <class T, class F> auto UseModuleAsync(F use) -> std::invoke_result_t<F, Ptr<T>> {
    using Result = typename std::invoke_result_t<F, Ptr<T>>::Result;
    const Ptr<T> module = co_await SceneManager::LoadModuleAsync<T>();
    std::optional<std::conditional_t<std::is_void_v<Result>, Unit, Result>> result;
    std::exception_ptr error;
    try {
        if constexpr (std::is_void_v<Result>)
            co_await use(module);
        else
            result = co_await use(module);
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
