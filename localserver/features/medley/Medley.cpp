#include "localserver/features/events/EventFeature.h"
#include "localserver/game/Feature.h"
#include "shared/live/LiveCalculator.h"
#include "shared/masters/ChartMaster.h"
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
            if (const EventRank rank = GetEventRank(player, aggregation->Id); rank.Rank > 0)
                data.Ranks[aggregation->Id] = rank;
    return data;
}

/// In the ranking of a set list the points are scores, up to three times the target of the hardest charts.
void ScaleRivals(Player&, const RivalPointsAsked& asked) {
    const auto setlist = EventMedleySetlistMaster::GetOrDefault(asked.aggregation.Id);
    if (!setlist)
        return;
    std::vector<ChartMaster::Row> charts;
    for (const int musicId : setlist->MusicIds)
        charts.push_back(ChartMaster::GetAll(musicId).back());
    asked.most = LiveCalculator::GetTargetScore(GetPlayedCharts(charts)) * 3;
    asked.least = asked.most / 6;
}

} // namespace

FEATURE(Medley) {
    feature.Answer(&IEventMedleyService::GetSetlistRankingsAsync, GetSetlistRankings);
    feature.On<RivalPointsAsked>(ScaleRivals);
}

} // namespace LocalServer
