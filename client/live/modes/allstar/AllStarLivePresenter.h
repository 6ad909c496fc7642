#pragma once
#include "client/live/flow/LiveMainPresenter.h"

namespace Zav {

/// The screen of a live with a deck of 16 cards.
class AllStarLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, ForceUnload(_mainModule))

    using ModuleBase::InitializeAsync;
    /// Sets the live up, then reports its start to the server. If the server refuses, the screen does not open.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    /// Plays the live to its end.
    Task<> FinishOpenAsync() override;

  private:
    Ptr<LiveMainPresenter> _mainModule;
    int64_t _playId = 0; ///< the play's id on the server
};

} // namespace Zav
