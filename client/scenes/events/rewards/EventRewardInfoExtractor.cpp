/*
 * Turns the aggregations of an event and the player's results into the list of pages for the
 * reward screen. An ordinary aggregation gives pages for points and for a ranking or a raid boss,
 * with separate builders for all-player points and special raid bosses. Raves combine up to four
 * pages, drawn from the main, shift and split aggregations. A builder returns an empty list when
 * its source is missing, so callers can join the results without checking them. Only the special
 * raid bosses need a request to the server.
 */
#include "client/scenes/events/rewards/EventRewardInfoExtractor.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/services/IEventRaidService.h"

namespace Zav {
namespace {

using Extractor = EventRewardInfoExtractor;
using enum EventRewardsType;

/// The player's first entry for an aggregation, of whichever day.
EventRank FindRank(const EventRanks& ranks, const EventAggregationBaseMaster& aggregation) {
    // The key is a pair whose first part is the aggregation id, so the search compares that part
    // alone. Without an entry, a default EventRank is returned.
    const auto found = std::ranges::find(ranks, aggregation.Id, [](const auto& entry) { return entry.first.first; });
    return found == ranks.end() ? EventRank() : found->second;
}

// Gives null if the event has no aggregation of the type; the rave builders below accept that and
// return no page.
Extractor::Aggregation FindFirst(const Extractor::Aggregations& aggregations, EventAggregationType type) {
    const auto found = std::ranges::find(aggregations, type, [](const auto& row) { return row->AggregationType; });
    return found == aggregations.end() ? nullptr : *found;
}

} // namespace

Extractor::Aggregations Extractor::GetCurrentEventAggregations(const EventMaster& currentEvent) {
    const DateTime now = DateTimeHelper::Now();
    return EventAggregationBaseMaster::Where([&](const auto& row) {
               if (row->EventId != currentEvent.Id)
                   return false;
               const auto setlist = EventMedleySetlistMaster::GetOrDefault(row->Id);
               const auto boss = RaidBossMaster::GetOrDefault(row->Id);
               // A setlist or boss with the aggregation's id replaces the row's start date in its
               // own test, and both tests must pass. If the row starts at 10:00 and its setlist at
               // 12:00, the aggregation is left out at 11:00. With neither, both tests use the
               // row's date.
               return (setlist ? setlist->StartDate : row->StartDate()) <= now &&
                      (boss ? boss->StartDate : row->StartDate()) <= now;
           })
        .ToList();
}

Extractor::Infos Extractor::GetInfoList(const Aggregation& aggregation, const EventRanks& myRankings) {
    Infos infos;
    const EventRank own = FindRank(myRankings, *aggregation);
    if (!aggregation->GetEventPointRewardMasters().empty())
        infos.push_back({.Type = Point, .Aggregation = aggregation, .CurrentRank = own.Point});
    // Leaving here also skips the boss page: a raid boss is listed only if its aggregation has
    // ranking rewards.
    if (aggregation->GetEventRankingRewardMasters().empty())
        return infos;
    // The boss shares its id with the aggregation and takes the place of the ranking page, so the
    // player's rank is not passed on.
    if (auto boss = RaidBossMaster::GetOrDefault(aggregation->Id))
        infos.push_back({.Type = RaidBoss, .RaidBoss = std::move(boss)});
    else
        infos.push_back({.Type = Ranking, .Aggregation = aggregation, .CurrentRank = own.Rank});
    return infos;
}

Extractor::Infos Extractor::GetAggregationPointRewardInfos(const Aggregation& aggregation,
                                                           std::shared_ptr<const EventInfo> eventInfo,
                                                           int64_t minContributionValue) {
    // The page exists only for aggregations that reward the points of all players together; the
    // event info and minimum contribution are passed through for display.
    if (aggregation->GetEventAllPlayerPointRewardMasters().empty())
        return {};
    return {{.Type = AggregationPoint,
             .Aggregation = aggregation,
             .EventInformation = std::move(eventInfo),
             .AllScoreMinContribution = minContributionValue}};
}

Task<Extractor::Infos> Extractor::GetSpecialRaidBossAsync(EventMaster::Row currentEvent) {
    Infos infos;
    const auto special = RaidSpecialBossMaster::OfEvent(currentEvent->Id);
    // Checked before the request, so the server is not asked when the event has no special raid or
    // it is not open.
    if (!special || !special->IsOpenSpecialRaid(DateTimeHelper::Now()))
        co_return infos;
    const RaidActiveBossesResponse response = co_await OrLeaveEventAsync(
        ApiClient::Create<IEventRaidService>().GetActiveSpecialBossesAsync(currentEvent->Id));
    // Each active boss gets a page of its own, in the order of the response.
    for (const RaidBossInfo& boss : response.Bosses)
        infos.push_back({.Type = SpecialRaidBoss, .SpecialRaidBossInfo = boss});
    co_return infos;
}

// ---- raves

Extractor::Infos Extractor::GetRaveRewardInfo(const Aggregation& splitAggregation, const Aggregations& aggregations,
                                              const EventInfo& eventInfo, int splitRank) {
    const auto* rave = std::get_if<EventRaveData>(&eventInfo.EventData);
    // Event data of another kind counts as no ranks and an audience of 0. The pages are still
    // built as long as their aggregations exist.
    const EventRanks ranks = rave ? rave->Ranks : EventRanks();
    const Aggregation main = FindFirst(aggregations, EventAggregationType::MainAddPoint);
    // The last required point is looked up by the main aggregation's id, so without that
    // aggregation it stays 0.
    const int lastRewardPoint =
        main ? Zarodor::Extensions::GetOrDefault(eventInfo.LastRewardRequiredPoints, main->Id) : 0;

    Infos infos;
    // The order of this list is the order of the pages: audience rewards, audience ranking, shift
    // ranking, split ranking. The main aggregation feeds the first two, and a missing one simply
    // adds nothing.
    for (const Infos& pages :
         {GetRaveRewardInfos(main, rave ? rave->AudienceCount : 0, lastRewardPoint),
          GetRaveAudienceRankingRewardInfos(main, ranks),
          GetRaveShiftRankingRewardInfos(FindFirst(aggregations, EventAggregationType::RaveShiftPoint), ranks),
          GetRaveSplitRankingRewardInfos(splitAggregation, splitRank)})
        std::ranges::copy(pages, std::back_inserter(infos));
    return infos;
}

Extractor::Infos Extractor::GetRaveRewardInfos(const Aggregation& aggregation, int audience, int lastRewardPoint) {
    if (!aggregation)
        return {};
    // CurrentRank carries the audience count here, not a place in a ranking, because these rewards
    // are reached by audience.
    return {
        {.Type = RavePoint, .Aggregation = aggregation, .CurrentRank = audience, .LastRewardPoint = lastRewardPoint}};
}

Extractor::Infos Extractor::GetRaveAudienceRankingRewardInfos(const Aggregation& aggregation,
                                                              const EventRanks& myRanking) {
    if (!aggregation)
        return {};
    return {{.Type = Ranking, .Aggregation = aggregation, .CurrentRank = FindRank(myRanking, *aggregation).Rank}};
}

Extractor::Infos Extractor::GetRaveShiftRankingRewardInfos(const Aggregation& aggregation,
                                                           const EventRanks& myRanking) {
    if (!aggregation)
        return {};
    return {
        {.Type = RaveShiftRanking, .Aggregation = aggregation, .CurrentRank = FindRank(myRanking, *aggregation).Rank}};
}

// The rank comes from the caller instead of the player's ranks, unlike in the two ranking builders
// above.
Extractor::Infos Extractor::GetRaveSplitRankingRewardInfos(const Aggregation& aggregation, int splitRank) {
    if (!aggregation)
        return {};
    return {{.Type = RaveSplitRanking, .Aggregation = aggregation, .CurrentRank = splitRank}};
}

} // namespace Zav
