#pragma once
#include "client/live/flow/LiveMainPresenter.h"

namespace Shared {
struct ChartMaster;
struct QuestBlockMaster;
} // namespace Shared

namespace Zav {

/// The live of a tour's block.
class QuestLivePresenter : public Zarodor::Scene::ModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(ModuleBase, ForceUnload(_mainModule))

    using ModuleBase::InitializeAsync;
    /// For a block that determines the song, with its deck and options. `selectedChart` replaces its chart.
    /// `afterRecovery` reports that the player has bought another play.
    Task<> InitializeAsync(RowOf<Shared::QuestBlockMaster> master, bool afterRecovery,
                           RowOf<Shared::ChartMaster> selectedChart,
                           SoundOutputDeviceType device = SoundOutputDeviceType::Auto);
    /// For a song and a deck that the player has chosen.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> OpenAsync() override { return _mainModule->PlayMusicInfoAnimationAsync(); }
    /// Plays the live to its end.
    Task<> FinishOpenAsync() override { return _mainModule->PlayAsync(_playId); }
    void OnDestroy() override;

  private:
    /// Reports the start. If the tour is over, the player is told and taken away.
    Task<> StartAsync(std::shared_ptr<LiveStartInfo> startInfo, bool isFixed);

    Ptr<LiveMainPresenter> _mainModule;
    int64_t _playId = 0; ///< the play's id on the server
};

} // namespace Zav
