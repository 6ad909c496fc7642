#pragma once
#include "client/scenes/challenges/championship/ChampionshipSceneBase.h"
#include "shared/masters/ChampionshipSetlistMaster.h"

namespace Shared {
struct MusicMaster;
}

namespace Zav {

class ChampionshipDeckSelector;
class ChartInfoView;
struct LiveDeckSelectSaveData;
struct LiveStartInfo;

/// The screen for choosing the deck for a set list and starting it. The deck only decides who appears.
class ChampionshipDeckSelectPresenter : public ChampionshipSceneBase {
  public:
    using ChampionshipSceneBase::InitializeAsync;
    Task<> InitializeAsync(ChampionshipSetlistMaster::Row setlist);
    /// Also plays the preview of the first song.
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(ChampionshipSceneBase, _startButton, _optionButton, _deckSelector, _chartInfoView, _currentDayLimitText)

  protected:
    ChampionshipBackgroundModule::Mode BackgroundMode() const override {
        return ChampionshipBackgroundModule::Mode::Live;
    }

  private:
    Task<> StartAsync();

    Ptr<Button> _startButton, _optionButton;
    Ptr<ChampionshipDeckSelector> _deckSelector;
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<Label> _currentDayLimitText;

    std::shared_ptr<LiveStartInfo> _startInfo;
    std::shared_ptr<const LiveDeckSelectSaveData> _deck; ///< the chosen one
    RowOf<MusicMaster> _previewMusic;
    bool _isStarting = false;
};

} // namespace Zav
