#pragma once
#include "localserver/game/Player.h"
#include "shared/events/EventRanking.h"
#include "shared/events/EventResponse.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace LocalServer {

/// What a player has reached in one event.
struct EventRecord {
    DateTime start;                             ///< of the event; with another start it begins anew
    std::map<int, std::map<int, int>> points;   ///< by aggregation and day
    std::map<int, std::map<int, int>> rewarded; ///< the required points of the last reward received
    bool hasFreeReward = false;                 ///< it was received
    bool isSettled = false;                     ///< the rewards of the rankings were sent

    FIELDS(start, points, rewarded, hasFreeReward, isSettled)
};

EventRecord& GetEventRecord(Player& player, const EventMaster& event);

/// Empty data of the kind that the type names.
AnyEventData CreateEventData(EventType type);
/// Adds the player's ranks in all rankings of the event; of the daily ones, those of the latest day.
void AddEventRanks(Player& player, const EventMaster& event, AnyEventData& data);

/// Without those of raid bosses, which have a ranking for each time that the boss comes.
std::vector<EventAggregationBaseMaster::Row> GetAggregations(const EventMaster& event);
/// The rewards for the ranks. A season of raves has its own, and ends with the rave to which the aggregation belongs.
std::vector<RowOf<EventRankingRewardMaster>> GetRankingRewards(const EventAggregationBaseMaster& aggregation);
/// The days of a ranking that have begun; day 0 for one that is not daily.
std::vector<int> GetDays(const EventAggregationBaseMaster& aggregation, DateTime now);

/// All rankings of the event, the daily ones for each day.
EventRankings GetEventRankings(Player& player, const EventMaster& event);
/// The points of all players together.
int64_t GetAllPlayersPoints(Player& player, const EventAggregationBaseMaster& aggregation);
/// Lets the other accounts of this server see the player's points in an event that began then.
void SharePoints(Player& player, int eventId, const EventRecord& record);
/// What all players had when the ranking of the event that began then was closed, if the player had so many.
int64_t GetFinalPointsOfAll(Player& player, const EventAggregationBaseMaster& aggregation, DateTime start, int points);
/// The rank that so many points had when that ranking was closed.
int GetFinalRank(Player& player, const EventAggregationBaseMaster& aggregation, DateTime start, int day, int points);

/// The required points of the last reward that was taken, by aggregation. The client works out from them what is new.
OrderedMap<int, int> GetRewardedPoints(Player& player, const EventMaster& event);
/// Returns the rewards for the points that the player has reached since the last time. The caller grants them.
std::vector<Reward> TakePointRewards(Player& player, const EventMaster& event);
/// Sends the rewards of the rankings, once they are announced.
void SettleEvent(Player& player, const EventMaster& event);

} // namespace LocalServer
