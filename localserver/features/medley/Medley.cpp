#include "localserver/features/events/EventFeature.h"
#include "localserver/game/Feature.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/services/IEventMedleyService.h"

namespace LocalServer {
namespace {

/// The player's points, which unlock set lists, and the ranks in the rankings of the set lists.
SetlistRankingData GetSetlistRankings(Player& player, int eventId) {
    using enum EventPhase;
    const auto event = RequireEvent(player, eventId, EventType::Medley, {Open, Counting, Results});
    const auto main = GetMainAggregation(*event);
    SetlistRankingData data{.EventPoint = main ? GetEventPoints(player, main->Id) : 0};
    for (const auto& setlist : EventMedleySetlistMaster::GetList())
        if (const auto aggregation = EventAggregationBaseMaster::GetOrDefault(setlist->AggregationId);
            aggregation && aggregation->EventId == eventId)
            data.Ranks[aggregation->Id] = GetEventRank(player, aggregation->Id);
    return data;
}

} // namespace

FEATURE(Medley) { feature.Answer(&IEventMedleyService::GetSetlistRankingsAsync, GetSetlistRankings); }

} // namespace LocalServer
