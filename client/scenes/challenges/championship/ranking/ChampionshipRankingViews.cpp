#include "client/scenes/challenges/championship/ranking/ChampionshipRankingViews.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/GameText.h"

COMPONENT(Zav::ChampionshipRankingListCellView)
COMPONENT(Zav::ChampionshipRankingList)
COMPONENT(Zav::ChampionshipRankingLeaguePanel)

namespace Zav {

void ChampionshipRankingListCellView::UpdateData(const ChampionshipRankingListCellData& data) {
    _background->SetSprite(_backgroundSprites[size_t(ID()) % _backgroundSprites.size()]);
    const bool goesThrough = ID() < Context().Master->MaxPassNumber;
    _rankFrame->SetEnabled(goesThrough);
    _rankText->SetText(std::to_string(ID() + 1));
    _rankText->SetColor(_rankColors.at(goesThrough ? 1 : 0));
    _scoreText->SetText(std::to_string(data.Score));
    _dateText->SetText(Format("{0:M/d HH:mm}", data.Date));
    _youObj->SetActive(data.IsMySelf);
    _youFrame->SetActive(data.IsMySelf);
}

void ChampionshipRankingLeaguePanel::SetData(std::pair<int, Entries> data, bool isMyLeague,
                                             const ChampionshipStatus& myStatus) {
    auto& [leagueId, entries] = data;
    const auto league = ChampionshipLeagueMaster::Get(leagueId);
    const auto championship = league->Championship();
    const auto [frameColor, textColor] = league->GetColor();
    _leagueName->SetText(league->Name);
    _leagueName->SetColor(textColor);
    _leagueNameFrame->SetColor(frameColor);
    _rankingLabel->SetText(
        Format(DefinedGameTextType::ChampionshipLeagueRankingTopLabel, championship->MaxRankingNumber));
    _rankingLabel->SetColor(textColor);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(league->GetRankingBannerPath()), *_bannerImage).Forget();
    _myLeagueImage->SetActive(isMyLeague);

    // The earlier of two equal scores ranks higher.
    std::ranges::stable_sort(
        entries, [](auto& a, auto& b) { return a.first != b.first ? a.first > b.first : a.second < b.second; });
    std::vector<ChampionshipRankingListCellData> cells;
    for (const auto& [score, date] : entries) {
        const int rank = int(cells.size()) + 1;
        cells.push_back(
            {score, date,
             isMyLeague && score == myStatus.Score && rank == myStatus.Rank && date == myStatus.UpdatedDateTime});
    }
    _rankingList->Initialize({championship});
    _rankingList->SetList(std::move(cells));
}

} // namespace Zav
