/*
 * Picks songs at random from the candidate charts, in two separate ways. Fill starts from the
 * server's list and tops it up with rules, where each rule accepts or refuses a chart and each
 * added song narrows what later rules may pick. GetMusicsGroupedByCategory instead looks for one
 * song per way of earning diamonds, first under strict conditions and then under loose ones. Both
 * rely on PickSong, which turns accepted charts into distinct songs before it draws one.
 */
#include "client/live/results/recommend/RecommendMusicSelector.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/music/ChartModel.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/live/MusicRecommendHandler.h"
#include "shared/masters/MusicListMasters.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {
namespace {

using Charts = std::vector<ChartMaster::Row>;

// The ids of the rules implemented by the client.
constexpr int NextClearPaysRule = 9, OtherUnitRule = 10;

Charts GetCandidates(const ChartMaster& played, const std::set<int>& exceptMusicIds, bool excludePlayed) {
    return MusicRecommendHandler::GetTargetCharts(played, exceptMusicIds, DateTimeHelper::Now(),
                                                  Option::Current().IsShowOnlyFairUseMusic, excludePlayed);
}

/// A random song with an accepted chart, or null.
MusicMaster::Row PickSong(const Charts& charts, const std::function<bool(const ChartMaster::Row&)>& accepts) {
    // Holds accepted songs only. A song with four accepted charts enters the draw once and gets no
    // better odds than others, while a song whose first chart is refused can still enter with a
    // later one.
    std::set<int> seen;
    std::vector<MusicMaster::Row> songs;
    for (const auto& chart : charts)
        if (!seen.contains(chart->MusicPrimaryKey) && accepts(chart)) {
            seen.insert(chart->MusicPrimaryKey);
            songs.push_back(chart->Music());
        }
    return Zarodor::Extensions::RandomOrDefault(songs);
}

bool NextClearPaysDiamonds(const ChartMaster::Row& chart) {
    const auto first = ChartAchieveMaster::FirstOrDefault([&](auto& row) {
        return row->Id == chart->AchieveId && row->Type == ChartAchieveType::ClearCount &&
               row->RewardStockId == StockMaster::FreeDiamondId;
    });
    // True only one clear before the reward: if the row found has the value 10, a record of 9
    // clears passes, and 8 or 10 do not.
    return first && ChartModel::Create(chart)->ClearInfo->ClearCount + 1 == first->Value;
}

// A rule id other than the two known ones accepts no chart, so such a rule adds nothing to the
// list.
bool Accepts(int ruleId, const ChartMaster::Row& chart, const std::set<int>& exceptUnitIds) {
    if (ruleId == NextClearPaysRule)
        return NextClearPaysDiamonds(chart);
    const auto unit = chart->Music()->Unit();
    return ruleId == OtherUnitRule && unit && unit->IsNormalUnit() && !exceptUnitIds.contains(unit->Id);
}

// The member pointer names the flag to filter by, so the same code serves the client's ordinary
// rules and the insurance rules. The order is drawn anew on each call.
std::vector<MusicRecommendMaster::Row> GetShuffledRules(bool MusicRecommendMaster::* kind) {
    auto rules = MusicRecommendMaster::Where([kind](auto& rule) { return (*rule).*kind; }).ToList();
    Zarodor::Extensions::Shuffle(rules);
    return rules;
}

bool PaysDiamonds(const std::vector<AchieveInfo>& achieves) {
    return std::ranges::any_of(achieves, [](const AchieveInfo& achieve) { return achieve.Master->RewardAmount > 0; });
}

} // namespace

std::vector<RecommendMusicInfo> RecommendMusicSelector::Fill(const ChartMaster& originalChart,
                                                             std::vector<RecommendMusicInfo> serverInfoList,
                                                             size_t count) {
    std::vector<RecommendMusicInfo> list;
    std::set<int> musicIds, unitIds;
    // Keeps the two sets in step with the list. Songs from the server count too, so their units
    // are also closed to the rule for other units.
    const auto add = [&](const MusicMaster& song, RecommendMusicInfo info) {
        musicIds.insert(song.Id);
        unitIds.insert(song.UnitId);
        list.push_back(std::move(info));
    };
    for (RecommendMusicInfo& info : serverInfoList)
        if (const auto song = MusicMaster::GetOrDefault(info.MusicId); song && list.size() < count)
            add(*song, std::move(info));

    // Tries each rule once. Returns whether any found a song.
    const auto apply = [&](const std::vector<MusicRecommendMaster::Row>& rules) {
        const size_t before = list.size();
        for (const auto& rule : rules) {
            if (list.size() >= count)
                break;
            const auto accepts = [&](auto& chart) {
                return Accepts(rule->Id, chart, unitIds) && Player::IsOwnedMusic(*chart->Music());
            };
            // The candidates are fetched again for each rule because musicIds has grown with each
            // song added before.
            if (const auto song = PickSong(GetCandidates(originalChart, musicIds, true), accepts))
                add(*song, {song->Id, Format(rule->Description, song->UnitName()), rule->Id});
        }
        return list.size() > before;
    };
    apply(GetShuffledRules(&MusicRecommendMaster::IsClientOnly));
    // Repeats the insurance rules until a pass adds nothing. With a count of 5 and 4 songs so far,
    // one pass may add the fifth; the next breaks off at once, reports no growth and ends the
    // loop.
    while (apply(GetShuffledRules(&MusicRecommendMaster::IsInsurance))) {
    }
    return list;
}

bool HasObtainableDiamond(const ChartModel* chartModel, ObtainableCategory category) {
    if (!chartModel)
        return false;
    if (category == ObtainableCategory::ClearCount)
        return PaysDiamonds(chartModel->GetClearCountObtainableDiamondAchieveInfos());
    // The same numbers are read as score ranks or as combo ranks, depending on the category.
    for (int rank = int(ScoreRank::D); rank <= int(ScoreRank::SS); ++rank)
        if (PaysDiamonds(category == ObtainableCategory::Score
                             ? chartModel->GetScoreRankObtainableDiamondAchieveInfos(ScoreRank(rank))
                             : chartModel->GetComboRankObtainableDiamondAchieveInfos(ComboRank(rank))))
            return true;
    return false;
}

std::vector<ObtainableRewardMusicInfo> GetMusicsGroupedByCategory(const ChartMaster& originalChart) {
    using enum ObtainableCategory;
    const Charts charts = GetCandidates(originalChart, {}, false);
    std::set<int> picked;
    std::vector<ObtainableRewardMusicInfo> list;
    for (const ObtainableCategory category : {Score, FullCombo, ClearCount}) {
        const auto pays = [&](auto& chart) { return HasObtainableDiamond(ChartModel::Create(chart).get(), category); };
        auto song = PickSong(charts, [&](auto& chart) {
            // Only the played chart itself is refused here, by its own id and not by its song.
            return chart->Id != originalChart.Id && !picked.contains(chart->MusicPrimaryKey) &&
                   Player::IsOwnedMusic(*chart->Music()) && pays(chart);
        });
        // The second try drops every condition but the diamonds, so it may return a song that is
        // not owned or one already picked for another category.
        if (!song)
            song = PickSong(charts, pays);
        // An entry is added even without a song, with id 0, so the result has one entry per
        // category in a fixed order.
        list.push_back({song ? song->Id : 0, category});
        picked.insert(list.back().MusicId);
    }
    return list;
}

} // namespace Zav
