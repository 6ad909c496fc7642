#pragma once
#include "client/scenes/challenges/championship/ChampionshipSceneBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/list/ListManager.h"
#include "shared/masters/ChampionshipSetlistMaster.h"

namespace Zav {

class MedleyIconGrid;

/// A set list of a league, by its jackets.
class ChampionshipLeagueChartsCell : public Zarodor::List::ListItemViewBase<ChampionshipSetlistMaster::Row> {
  public:
    void UpdateData(const ChampionshipSetlistMaster::Row& data) override;

    FIELDS(_summaryText, _medleyIconGrid)

  private:
    Ptr<Label> _summaryText;
    Ptr<MedleyIconGrid> _medleyIconGrid;
};

class ChampionshipLeagueChartsCellView
    : public Zarodor::List::VerticalGridListManager<ChampionshipLeagueChartsCell, ChampionshipSetlistMaster::Row> {};

/// A league that the player can choose.
class LeagueSelectView : public Component {
  public:
    void SetData(ChampionshipLeagueMaster::Row master);

    FIELDS(_leagueImage, _leagueSelectButton, _leagueNameText, _leagueColorImage, _chartsCellView)

  private:
    Ptr<RawImage> _leagueImage;
    Ptr<Button> _leagueSelectButton;
    Ptr<Label> _leagueNameText;
    Ptr<Image> _leagueColorImage;
    Ptr<ChampionshipLeagueChartsCellView> _chartsCellView;
};

/// The leagues of a championship, one of which the player chooses for good.
class ChampionshipLeagueSelectPresenter : public ChampionshipSceneBase {
  public:
    Task<> InitializeAsync(ChampionshipMaster::Row master) override;

    MORE_FIELDS(ChampionshipSceneBase, _leagueSummaryButton, _tournamentSummaryButton, _views,
                _leagueSelectLimitTermText)

  private:
    Ptr<Button> _leagueSummaryButton, _tournamentSummaryButton;
    std::vector<Ptr<LeagueSelectView>> _views; ///< shown when there is a league for them
    Ptr<Label> _leagueSelectLimitTermText;
};

} // namespace Zav
