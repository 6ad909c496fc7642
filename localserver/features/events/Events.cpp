/*
 * Answers the client's requests about events and links events to visits of the home screen, gained
 * rewards, finished series and new veterans. A request first checks that the event's term is
 * valid, then reads or changes the player's event record. Where thresholds are both reported and
 * taken, the report has to come first, since taking rewards moves the thresholds on. Rewards for
 * points are taken while the event runs, whereas those for ranks are sent on a later visit to the
 * home screen.
 */
#include "localserver/features/autoloop/Series.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/events/EventRecords.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/missions/Missions.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/live/AutoLoopLive.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IEventService.h"

namespace LocalServer {
namespace {

EventMaster::Row RequireRunning(const Player& player, int eventId) {
    auto event = EventMaster::Get(eventId);
    Require(IsValidTerm(*event, player.now), ApiStatusCode::TermsNotValid);
    return event;
}

bool HasFreeReward(Player& player, const EventMaster& event) {
    // The flag lies in the record of the round, so the reward can be received again when the event
    // comes back with another start.
    return !GetEventRecord(player, event).hasFreeReward &&
           EventFreeRewardMaster::Any([&](auto& row) { return row->EventId == event.Id; });
}

EventInfo GetInfo(Player& player, int eventId) {
    const auto event = RequireRunning(player, eventId);
    EventInfo info{.EventData = CreateEventData(event->Type)};
    player.Emit(EventInfoAsked{*event, info});
    // Must come before TakePointRewards, which raises these values. The client compares them with
    // the points and would find nothing new otherwise.
    info.LastRewardRequiredPoints = GetRewardedPoints(player, *event);
    // Given before the stocks are read below, so that AffectedStocks already contains them.
    GiveAtTheTop(player, *event, TakePointRewards(player, *event));
    AddEventRanks(player, *event, info.EventData);
    info.AffectedStocks = player.data.Stocks();
    info.MissionRewardCount = GetMissionBadges(player)[MissionCategory::Event];
    info.HasFreeReward = HasFreeReward(player, *event);
    // The time shown stops at the close of reception, when the event takes no more points.
    if (const auto main = GetMainAggregation(*event); main && event->IsAllScoreEvent)
        info.TotalPlayersScoreData = {GetAllPlayersPoints(player, *main),
                                      Format("{0:MM/dd HH:mm}", std::min(player.now, event->ReceptionCloseDate))};
    return info;
}

EventRankings GetRankings(Player& player, int eventId) {
    const auto event = RequireRunning(player, eventId);
    // While the results are being counted, the rankings are refused although the term of the event
    // is still valid.
    Require(!event->IsCountingTerm(player.now), ApiStatusCode::TermsNotValid);
    return GetEventRankings(player, *event);
}

AnyEventData GetRanksOnly(Player& player, int eventId) {
    const auto event = RequireRunning(player, eventId);
    AnyEventData data = CreateEventData(event->Type);
    AddEventRanks(player, *event, data);
    return data;
}

Inventory GiveFreeReward(Player& player, int eventId) {
    const auto event = RequireRunning(player, eventId);
    Require(HasFreeReward(player, *event));
    // GetEventRecord returns a reference, so this marks the stored record. A second request then
    // fails at the check above.
    GetEventRecord(player, *event).hasFreeReward = true;
    std::vector<Reward> rewards;
    for (const auto& row : EventFreeRewardMaster::GetList())
        if (row->EventId == eventId)
            rewards.push_back(ToReward(*row));
    return player.GiveOrSend(rewards, event->Name);
}

} // namespace

void GiveAtTheTop(Player& player, const EventMaster& event, const std::vector<Reward>& rewards) {
    std::vector<Reward> stocks, others;
    // The conditional picks one of the two lists by reference, and push_back goes to that list.
    // Stocks and event points are given at once, the others are sent as presents.
    for (const Reward& reward : rewards)
        (reward.Category == RewardCategory::Stock || reward.Category == RewardCategory::EventPoint ? stocks : others)
            .push_back(reward);
    player.GiveOrSend(stocks, event.Name);
    if (!others.empty())
        player.Emit(PresentSent{others, event.Name});
}

EventMaster::Row FindOpenEvent(const Player& player) { return EventMaster::GetWithinAggregationOrDefault(player.now); }

EventMaster::Row RequireEvent(const Player& player, int eventId, EventType type,
                              std::initializer_list<EventPhase> phases) {
    auto event = EventMaster::Get(eventId);
    Require(event->Type == type);
    // An event of the wrong type fails the plain check before; a wrong phase is reported as a term
    // that is not valid.
    Require(std::ranges::count(phases, GetPhase(*event, player.now)) > 0, ApiStatusCode::TermsNotValid);
    return event;
}

FEATURE(Events) {
    feature.Answer(&IEventService::GetInfoAsync, GetInfo);
    feature.Answer(&IEventService::GetRankingsAsync, GetRankings);
    feature.Answer(&IEventService::GetDataForNavigationVoiceAsync, GetRanksOnly);
    feature.Answer(&IEventService::GetFreeRewardAsync, GiveFreeReward);
    feature.Notify(NotificationType::Event, [](Player& player) {
        const auto event = FindOpenEvent(player);
        return event && HasFreeReward(player, *event) ? 1 : 0;
    });
    feature.On<HomeVisited>([](Player& player, auto&) {
        // Goes through all events and not just the open one, because a player may come back long
        // after the results were announced.
        for (const auto& event : EventMaster::GetList()) {
            SharePoints(player, event->Id, GetEventRecord(player, *event)); // from before accounts shared them
            SettleEvent(player, *event);
        }
    });
    feature.On<RewardGained>([](Player& player, const RewardGained& gained) {
        const auto event = FindOpenEvent(player);
        if (gained.reward.Category != RewardCategory::EventPoint || !event)
            return;
        const auto named = EventAggregationBaseMaster::GetOrDefault(gained.reward.Id);
        // A reward that names no known ranking counts for the main one. One that names a ranking
        // of another event fails the check below and adds nothing.
        const auto aggregation = named ? named : GetMainAggregation(*event);
        if (aggregation && aggregation->EventId == event->Id) // a ranking that is closed stays as it was counted
            AddEventPoints(player, aggregation->Id, gained.reward.Num);
    });
    // Only the last live of a series pays these rewards, and a series may be broken off before it.
    feature.On<LiveSeriesEnded>([](Player& player, const LiveSeriesEnded& series) {
        const auto event = EventMaster::GetCurrentOrDefault(player.now);
        if (!event)
            return;
        const auto rewards = TakePointRewards(player, *event);
        GiveAtTheTop(player, *event, rewards);
        // The rewards were given above; here they are only listed, so that the result of the
        // series shows them.
        for (const Reward& reward : rewards)
            series.result.Rewards.push_back({reward, LiveDropRewardPlayType::Event});
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) {
        // Events that are over count as well, as long as they have begun and have a main ranking.
        for (const auto& event : EventMaster::GetList())
            if (const auto aggregation = event->GetAggregationOrDefault(EventAggregationType::MainAddPoint);
                aggregation && event->StartDate <= player.now) {
                int points = 2'400;
                player.Emit(VeteranPointsAsked{*event, points});
                AddEventPoints(player, aggregation->Id, points);
                // The returned list is dropped, but the record now has the thresholds as received,
                // so they aren't paid out on the next request.
                TakePointRewards(player, *event); // they are part of what a veteran owns
            }
    });
}

} // namespace LocalServer
