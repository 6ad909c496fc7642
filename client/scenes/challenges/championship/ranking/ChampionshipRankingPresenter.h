#pragma once
#include "client/scenes/challenges/championship/ChampionshipSceneBase.h"
#include "shared/live/LiveModes.h"

namespace Zav {

class ChampionshipRankingLeaguePanel;

/// The rankings of a championship's leagues side by side, and the player's own place.
class ChampionshipRankingPresenter : public ChampionshipSceneBase {
  public:
    Task<> InitializeAsync(ChampionshipMaster::Row master) override;

    MORE_FIELDS(ChampionshipSceneBase, _bottomText, _leagueStartTimeText, _leagueEndTimeText, _myScoreText,
                _myScoreDate, _myScoreRank, panels, _leagueSummaryButton, _summaryButton, _myScoreRankUnit)

  private:
    void ShowOwnScore(const ChampionshipStatus& status);

    Ptr<Label> _bottomText, _leagueStartTimeText, _leagueEndTimeText, _myScoreText, _myScoreDate, _myScoreRank;
    std::vector<Ptr<ChampionshipRankingLeaguePanel>> panels;
    Ptr<Button> _leagueSummaryButton, _summaryButton;
    Ptr<GameObject> _myScoreRankUnit;
};

} // namespace Zav
