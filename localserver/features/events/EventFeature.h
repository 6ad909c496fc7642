#pragma once
#include "localserver/game/Events.h"
#include "localserver/game/Player.h"
#include "shared/events/EventPhase.h"
#include "shared/events/EventPoints.h"
#include "shared/events/EventRanking.h"
#include "shared/events/EventResponse.h"
#include "shared/masters/EventAggregationBaseMaster.h"

// What all kinds of timed events share: points, rankings and rewards. Each kind is a feature of its own, which listens
// to the events below and fills in its data.

namespace LocalServer {

/// The player opens an event that is running. `info.EventData` already is the data of the event's kind, without its
/// ranks, which are added afterwards.
struct EventInfoAsked {
    const EventMaster& event;
    EventInfo& info;
};

/// The points of a live are about to be counted. A kind may change the factors.
struct EventFactorsAsked {
    const EventMaster& event;
    EventPointFactors& factors;
};

/// A live that began while the event was open has ended, and its points are counted. It is also emitted for each live
/// of a series (`live.isContinued`), although only the result of the last one is shown. `response.EventData` is as
/// above.
struct EventLiveCounted {
    const EventMaster& event;
    const LiveFinished& live;
    EventResponse& response;
    int points; ///< that it earned in the event's main ranking
};

/// Asks how many points the made-up players have when a ranking closes. Each has a number of their own in these limits.
/// Kinds whose points are larger or smaller change them.
struct RivalPointsAsked {
    const EventAggregationBaseMaster& aggregation;
    int& least;
    int& most;
};

/// Asks how many points a veteran has in an event. Kinds whose points are larger or smaller change them.
struct VeteranPointsAsked {
    const EventMaster& event;
    int& points;
};

/// A kind's state, which begins anew when the event returns with another start. `T` has a `DateTime start` among its
/// fields. All events of a kind share the state, so ask only for the one that is running: another one would empty it.
template <Keyed T> T& GetEventState(Player& player, const EventMaster& event) {
    T& state = player.State<T>();
    if (state.start != event.StartDate)
        state = {.start = event.StartDate};
    return state;
}

/// The event that counts points now, or null.
EventMaster::Row FindOpenEvent(const Player& player);
/// The row of an event of that type. Refuses another one's id, and any event that is not in one of these phases.
EventMaster::Row RequireEvent(const Player& player, int eventId, EventType type,
                              std::initializer_list<EventPhase> phases = {EventPhase::Open});

/// Adds points to a ranking. Those of an event's main ranking also count in its daily ones.
void AddEventPoints(Player& player, int aggregationId, int points);
/// Raises the points of a ranking in which only the best result counts.
void KeepBestEventPoints(Player& player, int aggregationId, int points);
int GetEventPoints(Player& player, int aggregationId, int day = EventRank::MainNumber);

/// The player's points and rank. Day 0 stands for the whole event.
EventRank GetEventRank(Player& player, int aggregationId, int day = EventRank::MainNumber);
/// The best players, those around the player, and the last ranks that earn each reward.
EventRankingInfo GetEventRanking(Player& player, int aggregationId, int day = EventRank::MainNumber);

/// Another player in a ranking.
struct RankedPlayer {
    int64_t userId;
    int points;
};
/// The ranking of players whose points are counted elsewhere. The aggregation has the ranks that earn rewards.
EventRankingInfo RankPlayers(Player& player, const EventAggregationBaseMaster& aggregation,
                             std::vector<RankedPlayer> others, int points);

/// Gives rewards with an answer that only has room for stocks, as when the event's top opens. Everything else waits in
/// the present box.
void GiveAtTheTop(Player& player, const EventMaster& event, const std::vector<Reward>& rewards);

/// The event points that count for the conditions of a story.
int GetStoryPoints(Player& player, EpisodeCategory category, int episodeId);

} // namespace LocalServer
