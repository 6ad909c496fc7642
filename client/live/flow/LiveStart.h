#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

struct LiveStartInfo;

/// Opens a live from another screen.
struct LiveStart {
    using Cards = LiveStartCutinModuleBase::Cards;
    using IModule = Zarodor::Scene::IModule;

    /// Shows the introduction of the live's mode and opens the live's screen. Deep links wait until the live is left.
    /// If it does not start, `caller` is shown again unchanged, and the error is thrown.
    template <class Live> static Task<> OpenAsync(Ptr<IModule> caller, std::shared_ptr<LiveStartInfo> live) {
        return OpenAsync(std::move(caller), live, [live] { return OpenScreenAsync<Live>(live); });
    }
    /// The same with a custom `load` that opens the screen.
    static Task<> OpenAsync(Ptr<IModule> caller, std::shared_ptr<const LiveStartInfo> live,
                            std::function<Task<>()> load);
    /// The same with the usual introduction, for these cards.
    static Task<> OpenAsync(Ptr<IModule> caller, Cards cards, std::function<Task<>()> load);

    /// Call after a failed start: closes the introduction, so that the player can use the screen below it.
    static Task<> CancelAsync();
};

} // namespace Zav
