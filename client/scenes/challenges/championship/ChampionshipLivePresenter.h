#pragma once
#include "client/live/flow/LiveMainPresenter.h"
#include "shared/live/LiveModes.h"

namespace Zav {

/// The screen that plays a set list, without assists.
class ChampionshipLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, ForceUnload(_mainModule))

    using ModuleBase::InitializeAsync;
    /// Sets the live up, then reports its start to the server. If the server refuses, the screen does not open.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> OpenAsync() override { return _mainModule->PlayMusicInfoAnimationAsync(); }
    /// Waits for the other players, if there are any, and plays the set list to its end.
    Task<> FinishOpenAsync() override;
    void OnDestroy() override;

  private:
    Ptr<LiveMainPresenter> _mainModule;
    int64_t _playId = 0; ///< the play's id on the server
    std::optional<SyncServerInfo> _syncInfo;
};

} // namespace Zav
