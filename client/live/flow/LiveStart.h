#pragma once
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

struct LiveStartInfo;

/// The way from a screen into a live.
struct LiveStart {
    using Cards = LiveStartCutinModuleBase::Cards;
    using IModule = Zarodor::Scene::IModule;

    /// Introduces a live with the cards of its deck, and opens its screen. Links from outside wait until the live is
    /// left. If it does not start, `caller` is shown as it was, and the error is thrown.
    template <class Live> static Task<> OpenAsync(Ptr<IModule> caller, std::shared_ptr<LiveStartInfo> live) {
        return OpenAsync(std::move(caller), GetCards(*live), [live] {
            return Zarodor::Scene::SceneManager::LoadSceneAsync<Live>(
                [live](Live& screen) { return screen.InitializeAsync(live); });
        });
    }
    /// The same with other cards, and with a `load` that opens the screen.
    static Task<> OpenAsync(Ptr<IModule> caller, Cards cards, std::function<Task<>()> load);

    static Cards GetCards(const LiveStartInfo& live);
    /// After a failed start: the screen below the introduction is the player's again.
    static Task<> CancelAsync();
};

} // namespace Zav
