#pragma once
#include "client/live/flow/LiveMainPresenter.h"

namespace Zav {

class TrainingLiveManager;

/// The screen of a practice live, which has no result.
class TrainingLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, ForceUnload(_mainModule))

    using ModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    /// Completes when the player leaves.
    Task<> FinishOpenAsync() override;

  private:
    Ptr<LiveMainPresenter> _mainModule;
    Ptr<TrainingLiveManager> _manager;
};

} // namespace Zav
