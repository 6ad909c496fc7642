/*
 * Turns the server's answers into pages for the ranking screen: one page for each ranking of a
 * common event, a single page for a raid boss, and an ordered series for a rave. All three ways
 * build their tabs with CreateEventRankingDataLists, which makes the rows through ToRows. Nothing
 * is kept between calls. Every page gets the same TabIndices pointer from the context, so the tabs
 * chosen on the screen end up in the context and outlast the pages.
 */
#include "client/scenes/events/ranking/EventRankingCarouselGenerator.h"

#include "shared/events/RaveSeason.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Generator = EventRankingCarouselGenerator;

// Keeps the order of the ranks. The point type's name and icon come from the aggregation, so they
// are the same in each row.
std::vector<EventRankingData> ToRows(const std::vector<EventRank>& ranks, const EventAggregationBaseMaster& aggregation,
                                     EventType eventType) {
    std::vector<EventRankingData> rows;
    // Only a rave fills OverwritePointText. For other types it stays empty, which makes the row's
    // view print the plain number in Point.
    for (const EventRank& rank : ranks)
        rows.push_back({.Rank = rank.Rank,
                        .UserProfile = rank.UserProfile,
                        .PointTypeName = aggregation.PointTypeName,
                        .PointTypeIconPath = aggregation.GetPointTypeIconPath(),
                        .OverwritePointText = eventType == EventType::Rave
                                                  ? Format(Text::EventRaveAudiencePointUnit, rank.Point)
                                                  : std::string(),
                        .Point = rank.Point});
    return rows;
}

} // namespace

EventRankingInfoCarouselCellData::Lists
Generator::CreateEventRankingDataLists(const EventRankingInfo& rankingInfo,
                                       const EventAggregationBaseMaster& aggregationBaseMaster, EventType eventType) {
    const auto toRows = [&](const std::vector<EventRank>& ranks) {
        return ToRows(ranks, aggregationBaseMaster, eventType);
    };
    // The view scrolls to the player's own row on tab 0, so the list around the player has to stay
    // first. The labels are also the keys by which the view picks the message for an empty tab.
    return {{ToText(Text::MySelf), toRows(rankingInfo.AroundMeRankings)},
            {"TOP20", toRows(rankingInfo.TopRankings)},
            {ToText(Text::Border), toRows(rankingInfo.Borders)}};
}

Generator::Pages Generator::GetCommonEventCarouselCellDataList(const Context& context, const EventRankings& rankings) {
    Pages pages;
    // The key holds an aggregation and a day, so one aggregation can yield several pages: key (7,
    // 3) becomes the page of aggregation 7 for day 3, and (7, 0) would be one that is not daily.
    for (const auto& [key, info] : rankings) {
        const auto aggregation = EventAggregationBaseMaster::Get(key.first);
        pages.push_back({.RankingName = Format(Text::RankingOf, aggregation->GetName()),
                         .TabIndices = context.TabIndices,
                         .RankingDataLists = CreateEventRankingDataLists(info, *aggregation, EventType::None),
                         .DayNumber = key.second,
                         .AggregationId = key.first});
    }
    return pages;
}

// ---- a raid boss

EventRankingData Generator::CreateRaidBossHpBonusData(const RaidBossHpBonusUser& hpBonusUser) {
    // Rank and Point stay 0 and are not seen, because the bonus's name stands in for the rank and
    // the time it was reached for the points.
    return {.OverwriteRankText = RaidBossHpBonusMaster::Get(hpBonusUser.HpBonusId)->Name,
            .UserProfile = hpBonusUser.Profile,
            .PointTypeName = ToText(Text::RaidHpBonusDate),
            .PointTypeIconPath = "ondemand/event/point_type_icon/time.png",
            .OverwritePointText = Format("{0:MM/dd HH:mm}", hpBonusUser.ReachingTime)};
}

Generator::Pages Generator::GetRaidEventCarouselCellDataList(const Context& context, const RaidRankingData& ranking,
                                                             const RaidBossInfo& bossInfo) {
    const auto aggregation = RaidBossMaster::Get(bossInfo.BossId)->Aggregation();
    auto lists = CreateEventRankingDataLists(ranking.RankingInfo, *aggregation, EventType::Raid);
    std::vector<EventRankingData> bonuses;
    for (const RaidBossHpBonusUser& user : ranking.HpBonusUsers)
        bonuses.push_back(CreateRaidBossHpBonusData(user));
    // Adds a tab to the three common ones. It is there even when nobody has earned a bonus yet,
    // and the view has a message of its own for that case.
    lists[ToText(Text::RaidHpBonus)] = std::move(bonuses);
    // DayNumber keeps its 0, so the presenter treats the page as not daily and shows no strip with
    // the day.
    return {{.RankingName = bossInfo.Name(),
             .TabIndices = context.TabIndices,
             .RankingDataLists = std::move(lists),
             .AggregationId = aggregation->Id}};
}

// ---- a rave

Generator::Pages Generator::GetRaveEventCarouselCellDataList(const Context& context, const EventRaveRanking& rankings,
                                                             int eventId) {
    Pages pages;
    // The defaults describe a ranking that is not daily and has no season logo. Callers pass a day
    // or a season only where one applies.
    const auto add = [&](std::string name, const EventRankingInfo& info, const EventAggregationBaseMaster& aggregation,
                         int day = 0, int seasonId = 0) {
        pages.push_back({.RankingName = std::move(name),
                         .TabIndices = context.TabIndices,
                         .RankingDataLists = CreateEventRankingDataLists(info, aggregation, EventType::Rave),
                         .DayNumber = day,
                         .AggregationId = aggregation.Id,
                         .RaveSeasonId = seasonId});
    };
    // Adds a page for every day in the answer, all with the same name. The presenter later picks
    // the day to show.
    for (const auto& [key, info] : rankings.ShiftRanking)
        add(ToText(Text::RaveShiftRanking), info, *EventAggregationBaseMaster::Get(key.first), key.second);

    const auto& [eventAggregationId, eventRanking] = rankings.EventRanking;
    // Without a master row for its aggregation the event's ranking gets no page.
    if (const auto aggregation = EventAggregationBaseMaster::GetOrDefault(eventAggregationId))
        add(Format(Text::RankingOf, aggregation->GetName()), eventRanking, *aggregation);

    const int season = FindRaveSeason(eventId);
    // Needs both the season's aggregation and a ranking in the answer, which is dereferenced only
    // after that check. The season goes along so that the view can look up its logo.
    if (const auto aggregation = FindRaveSeasonAggregation(season); aggregation && rankings.SplitRanking)
        add(ToText(Text::RaveSplitRanking), *rankings.SplitRanking, *aggregation, 0, season);

    const auto& [previousSeason, previousRanking] = rankings.BeforeSplitRanking;
    // The earlier season comes last and passes its own number, so its page can show that season's
    // logo rather than the current one.
    if (const auto aggregation = FindRaveSeasonAggregation(previousSeason))
        add(ToText(Text::RaveBeforeSplitRanking), previousRanking, *aggregation, 0, previousSeason);
    return pages;
}

} // namespace Zav
