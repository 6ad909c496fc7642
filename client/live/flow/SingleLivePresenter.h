#pragma once
#include "client/live/flow/LiveMainPresenter.h"

namespace Zav {

/// The screen of a single-player live. Modes with more to show before the song derive from it.
class SingleLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, ForceUnload(_mainModule))

    using ModuleBase::InitializeAsync;
    /// Sets the live up, then reports its start to the server. If the server refuses, the player is told and the screen
    /// does not open.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> OpenAsync() override { return _mainModule->PlayMusicInfoAnimationAsync(); }
    /// Plays the live to its end.
    Task<> FinishOpenAsync() override;

  protected:
    LiveMainPresenter& Main() const { return *_mainModule; }

  private:
    Task<> BeginTutorialAsync();

    Ptr<LiveMainPresenter> _mainModule;
    int64_t _playId = 0; ///< the play's id on the server
    bool _isTutorialLesson = false;
};

} // namespace Zav
