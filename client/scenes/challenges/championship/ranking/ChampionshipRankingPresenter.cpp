#include "client/scenes/challenges/championship/ranking/ChampionshipRankingPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/challenges/championship/ranking/ChampionshipRankingViews.h"
#include "client/ui/popups/RecordPopups.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/services/IChampionshipService.h"

namespace Zav {

class ChampionshipRankingDebugStarter : public ZavDebugStarter<ChampionshipRankingPresenter> {
    Task<> InitializeAsync(ChampionshipRankingPresenter& screen) override {
        return screen.InitializeAsync(ChampionshipMaster::First());
    }
};

} // namespace Zav

COMPONENT(Zav::ChampionshipRankingPresenter)
COMPONENT(Zav::ChampionshipRankingDebugStarter)

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::AddOrdinal;

namespace {

std::string ToTermText(DateTime date) {
    return Format(Text::ChampionshipRankingTerm, DateTimeHelper::ToStringJP(date, "M/d"),
                  DateTimeHelper::ToStringEN(date, "ddd"), DateTimeHelper::ToStringJP(date, "HH:mm"));
}

} // namespace

Task<> ChampionshipRankingPresenter::InitializeAsync(ChampionshipMaster::Row master) {
    const auto service = ApiClient::Create<IChampionshipService>();
    const ChampionshipStatus myStatus = co_await service.GetStatusWithRankAsync(master->Id);
    const auto ranking = co_await service.GetRankingAsync(master->Id);
    const std::map<int, ChampionshipRankingLeaguePanel::Entries> leagues(ranking.begin(), ranking.end());
    for (size_t i = 0; const auto& league : leagues)
        if (i < panels.size()) {
            panels[i]->gameObject().SetActive(true);
            panels[i++]->SetData(league, myStatus.LeagueId == league.first, myStatus);
        }
    _bottomText->SetText(Format(Text::ChampionshipRankingBottomText, master->MaxPassNumber));
    _leagueStartTimeText->SetText(ToTermText(master->GetDisplayStartDate()));
    _leagueEndTimeText->SetText(ToTermText(master->EndDate));
    ShowOwnScore(myStatus);
    AddSE(_leagueSummaryButton->OnClick()).Subscribe([master] { ShowLeagueSummaryPopupAsync(*master).Forget(); });
    AddSE(_summaryButton->OnClick()).Subscribe([master] { ShowSummaryPopupAsync(*master).Forget(); });
    co_await ChampionshipSceneBase::InitializeAsync(master);
    _titleHeaderModule->UpdateData(master->Name, Text::Ranking);
}

void ChampionshipRankingPresenter::ShowOwnScore(const ChampionshipStatus& status) {
    constexpr int Unranked = -1;
    _myScoreText->SetText(std::to_string(status.Score));
    _myScoreDate->SetText(DateTimeHelper::ToStringJP(status.UpdatedDateTime, "(M/d HH:mm)"));
    _myScoreDate->gameObject().SetActive(status.UpdatedDateTime != DateTime()); // nothing was played yet
    const bool isRanked = status.Rank != Unranked;
    _myScoreRank->SetText(isRanked ? AddOrdinal(status.Rank) : ToText(Text::OutOfRank));
    _myScoreRank->SetAlignment(isRanked ? HorizontalAlignment::Right : HorizontalAlignment::Center,
                               VerticalAlignment::Middle);
    _myScoreRankUnit->SetActive(isRanked);
}

} // namespace Zav
