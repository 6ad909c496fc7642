#pragma once
#include "client/live/flow/LiveMainPresenter.h"

namespace Zav {

/// The live within a story. It uses the story's cards and options, which are never saved.
class ADVLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, ForceUnload(_mainModule))

    /// Shows the cut-in over `caller`, then loads this screen. If that fails, the caller is shown again.
    static Task<> StartAsync(std::shared_ptr<LiveStartInfo> startInfo, Ptr<Zarodor::Scene::IModule> caller);

    using ModuleBase::InitializeAsync;
    /// Sets the live up, then reports its start to the server.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> OpenAsync() override { return _mainModule->PlayMusicInfoAnimationAsync(); }
    /// Plays the live, then the rest of the story.
    Task<> FinishOpenAsync() override { return _mainModule->PlayAsync(_playId); }
    void OnDestroy() override;

  private:
    Ptr<LiveMainPresenter> _mainModule;
    int64_t _playId = 0; ///< the play's id on the server
};

} // namespace Zav
