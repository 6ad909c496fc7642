#pragma once
#include "client/scenes/challenges/championship/ChampionshipSceneBase.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/live/LiveModes.h"

namespace Zav {

class LoopText;
class MedleyIconGrid;

/// A set list with the player's best score, whose judgements can be unfolded.
class ChampionshipSetlistCell : public SelectableListItemViewBase<ChampionshipSetlistStatus> {
  public:
    using Base = SelectableListItemViewBase<ChampionshipSetlistStatus>;

    void Awake() override;
    void UpdateData(const ChampionshipSetlistStatus& data) override;

    MORE_FIELDS(Base, _titleText, _highScoreText, _setlistPlayRemainingText, _medleyIconGrid, _infoButton,
                _detailWindow, _evaluationCounts)

  private:
    Ptr<LoopText> _titleText;
    Ptr<Label> _highScoreText, _setlistPlayRemainingText;
    Ptr<MedleyIconGrid> _medleyIconGrid;
    Ptr<Button> _infoButton;
    Ptr<GameObject> _detailWindow;
    std::vector<Ptr<Label>> _evaluationCounts; ///< by judgement
    Zarodor::AutoCancellationTokenSource _titleLoopTextCanceller{*this};
};

class ChampionshipSetlistCellView
    : public SelectableVerticalGridListManager<ChampionshipSetlistCell, ChampionshipSetlistStatus> {};

/// The set lists of the player's league, with the tries that are left today.
class ChampionshipSetlistSelectPresenter : public ChampionshipSceneBase {
  public:
    using ChampionshipSceneBase::InitializeAsync;
    /// When the championship is over, the player is told and returned to its top, and the task is cancelled.
    Task<> InitializeAsync(ChampionshipStatus myStatus);

    MORE_FIELDS(ChampionshipSceneBase, _championshipSetlistCellView, _leagueTitleText, _totalScoreText, _rankingButton,
                _entryButton, _entryAttention, _entryAttentionText)

  protected:
    ChampionshipBackgroundModule::Mode BackgroundMode() const override {
        return ChampionshipBackgroundModule::Mode::Live;
    }

  private:
    Task<> ShowEntryAsync(ChampionshipMaster::Row championship);

    Ptr<ChampionshipSetlistCellView> _championshipSetlistCellView;
    Ptr<Label> _leagueTitleText, _totalScoreText;
    Ptr<Button> _rankingButton, _entryButton;
    Ptr<GameObject> _entryAttention;
    Ptr<Label> _entryAttentionText;
};

} // namespace Zav
