#pragma once
#include "client/live/flow/LiveMainPresenter.h"

namespace Zav {

/// The screen that plays one chart of a grade run.
class GradeLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, _mainModule)

    using ModuleBase::InitializeAsync;
    /// Sets the live up without assists, then reports its start to the server. If the server refuses, the screen does
    /// not open.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> OpenAsync() override { return _mainModule->PlayMusicInfoAnimationAsync(); }
    /// Plays the chart to its end.
    Task<> FinishOpenAsync() override;
    void OnDestroy() override;

  private:
    Ptr<LiveMainPresenter> _mainModule;
};

} // namespace Zav
