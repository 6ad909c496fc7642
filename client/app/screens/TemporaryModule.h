#pragma once
#include "client/app/screens/ZavModuleBase.h"
#include "engine/core/Finally.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

/// Loads a module over the screen and unloads it when `use` ends, also after an error. If the screen changes earlier,
/// the module is unloaded with it, and waits for its controls are cancelled. `initialize` runs before the module is
/// shown.
template <class T, class F>
auto UseModuleAsync(std::function<void(T&)> initialize, F use) -> std::invoke_result_t<F, Ptr<T>> {
    const SceneManager::Initializer<T> initializer = [initialize](T& module) {
        if (initialize)
            initialize(module);
        return Done();
    };
    auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // until `use` listens for input
    const Ptr<T> module = co_await SceneManager::LoadModuleAsync<T>(initializer);
    auto task = use(module);
    block.Dispose();
    co_return co_await Finally(std::move(task),
                               [module] { return module ? SceneManager::UnloadModuleAsync(module) : Done(); });
}

} // namespace Zav
