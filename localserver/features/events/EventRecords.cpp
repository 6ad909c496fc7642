// The points of a player, and the rewards for them.
#include "localserver/features/events/EventRecords.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/events/EventFeature.h"
#include "shared/DefinedGameTextType.h"
#include "shared/events/EventStories.h"
#include "shared/events/RaveSeason.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/Term.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

// An event can come again under the same id with another start, so the record alone doesn't tell
// the rounds apart by its key. GetEventRecord compares the start and moves the older round to
// former, where it stays until its rewards are sent.
struct EventRecords {
    static constexpr std::string_view Key = "Events";

    std::map<int, EventRecord> events;
    std::map<int, EventRecord> former; ///< of the round before

    FIELDS(events, former)
};

/// The shifts of a rave are its days.
bool IsDaily(const EventAggregationBaseMaster& aggregation) {
    return aggregation.AggregationType == EventAggregationType::DailyAddPoint ||
           aggregation.AggregationType == EventAggregationType::RaveShiftPoint;
}

/// Also daily rankings and those for a part of the event count these points.
bool CountsMainPoints(const EventAggregationBaseMaster& aggregation, DateTime now) {
    switch (aggregation.AggregationType) {
    case EventAggregationType::MainAddPoint:
    case EventAggregationType::DailyAddPoint:
    case EventAggregationType::RaveShiftPoint:
        return true;
    case EventAggregationType::CommonAddPoint:
        // The end is exclusive: a point earned exactly at ReceptionCloseDate no longer counts for
        // a part of the event.
        return aggregation.StartDate() <= now && now < aggregation.ReceptionCloseDate();
    default:
        return false;
    }
}

// The sum is made in 64 bits, since two large ints would overflow before the clamp could act.
// 2'147'483'000 plus 1'000 stays at INT_MAX, and negative points can't take a sum below 0.
void Add(int& sum, int points) { sum = int(std::clamp<int64_t>(int64_t(sum) + points, 0, INT_MAX)); }

// Works for the points and for the rewarded thresholds of a record, as both have the same shape.
// It looks up without inserting, so a ranking that was never played reads as 0 and leaves no entry
// behind.
int FindPoints(const std::map<int, std::map<int, int>>& points, int aggregationId, int day) {
    const auto days = points.find(aggregationId);
    return days == points.end() ? 0 : GetOrDefault(days->second, day);
}

/// The rewards for points that were reached since the last time; of daily rankings, those of the latest day.
std::vector<Reward> TakePointRewards(EventRecord& record, const EventMaster& event, DateTime now) {
    // Each granted row raises last, so a second call with the same points returns nothing. With
    // rows at 100, 500 and 1'000, last at 100 and 600 points, the row at 500 is granted and last
    // becomes 500. The rows have to come in ascending order, because a high row taken first would
    // shut out the lower ones.
    std::vector<Reward> rewards;
    for (const auto& aggregation : GetAggregations(event)) {
        const auto days = GetDays(*aggregation, now);
        // A daily ranking has no day before the event starts, and back() on an empty list would be
        // undefined.
        if (days.empty())
            continue;
        const int points = FindPoints(record.points, aggregation->Id, days.back());
        // Kept by day, so the thresholds of a daily ranking start from 0 again each day. The
        // reference writes straight into the record.
        int& last = record.rewarded[aggregation->Id][days.back()];
        for (const auto& row : aggregation->GetEventPointRewardMasters())
            if (last < row->RequiredPoint && row->RequiredPoint <= points) {
                last = row->RequiredPoint;
                rewards.push_back(ToReward(*row));
            }
    }
    return rewards;
}

/// What each player earns who has contributed to the total of all. A repeated reward comes again each time that as many
/// more points are reached.
void AddRewardsOfAll(Player& player, const EventMaster& event, const EventRecord& record,
                     std::vector<Reward>& rewards) {
    const auto main = GetMainAggregation(event);
    const int own = main ? FindPoints(record.points, main->Id, EventRank::MainNumber) : 0;
    // The minimum is at least 1, so a missing main ranking, which leaves own at 0, also returns
    // here. That is what makes it valid to dereference main below.
    if (!event.IsAllScoreEvent || own < std::max<int64_t>(event.AllScoreMinContribution, 1))
        return;
    // The variable reached holds the threshold of the last one-time row, from which the repeated
    // rows count on. With one-time rows up to 2'000'000, a repeated row of 500'000 and a total of
    // 3'200'000, the repeated row pays (3'200'000 - 2'000'000) / 500'000 = 2 times. Repeated rows
    // must therefore follow the one-time rows.
    int64_t total = GetFinalPointsOfAll(player, *main, record.start, own), reached = 0;
    for (const auto& row : main->GetEventAllPlayerPointRewardMasters())
        if (row->RequiredPoints > 0) {
            // The max with 0 is needed because reached also rises for one-time rows that the total
            // has missed. The check above keeps the divisor from being 0.
            const int64_t times = row->IsRepeatedReward ? std::max<int64_t>(0, total - reached) / row->RequiredPoints
                                                        : total >= row->RequiredPoints;
            if (!row->IsRepeatedReward)
                reached = row->RequiredPoints;
            Reward reward = ToReward(*row);
            // A reward without a number counts as one piece. The product is made in 64 bits and
            // cut to INT_MAX before it goes back into an int.
            reward.Num = int(std::min<int64_t>(std::max(reward.Num, 1) * times, INT_MAX));
            if (times > 0)
                rewards.push_back(reward);
        }
}

/// Sends the rewards of all rankings, which are final, and those for points that the player has not been told of.
void Settle(Player& player, const EventMaster& event, EventRecord& record) {
    // This calls the overload that takes the record. The one that takes the player would fetch the
    // record of the present round, while the record here may be the former one. The close of
    // reception stands in for the present time, so the result doesn't depend on when the player
    // returns.
    std::vector<Reward> rewards = TakePointRewards(record, event, event.ReceptionCloseDate);
    for (const auto& aggregation : GetAggregations(event))
        for (const int day : GetDays(*aggregation, event.ReceptionCloseDate)) {
            const int points = FindPoints(record.points, aggregation->Id, day);
            // Rank 0 stands for a day without points and earns nothing below. The start comes from
            // the record, so the points of other accounts are those of the same round.
            const int rank = points > 0 ? GetFinalRank(player, *aggregation, record.start, day, points) : 0;
            // Both limits belong to the range: a row from 11 to 50 pays rank 11 as well as rank
            // 50. A player can match one or more rows in each ranking and on each day.
            for (const auto& row : GetRankingRewards(*aggregation))
                if (rank > 0 && row->HighestRanking <= rank && rank <= row->LowestRanking)
                    rewards.push_back(ToReward(*row));
        }
    AddRewardsOfAll(player, event, record, rewards);
    // Set even if there is nothing to send, so the rankings aren't worked out again on each visit.
    record.isSettled = true;
    if (!rewards.empty())
        player.Emit(PresentSent{rewards, event.Name});
}

} // namespace

// All access to a record goes through here, so that no caller sees points of another round. When
// the start differs, the two rounds change places. If the former one has the right start, it is
// back in use with its points; if not, the record begins empty. The reference stays valid while
// other events are added, since std::map doesn't move its entries.
EventRecord& GetEventRecord(Player& player, const EventMaster& event) {
    auto& records = player.State<EventRecords>();
    EventRecord& record = records.events[event.Id];
    if (record.start != event.StartDate) {
        EventRecord& former = records.former[event.Id];
        std::swap(record, former);
        if (record.start != event.StartDate) // otherwise the clock was ahead
            record = {.start = event.StartDate};
        // On the first visit to an event, former is an empty record. Settling it sends nothing, as
        // it has no points, and just marks it.
        if (!former.isSettled) // the player has not been here since the last time
            Settle(player, event, former);
    }
    if (player.now < event.ResultAnnouncementDate)
        record.isSettled = false; // as it may be after the clock was ahead
    return record;
}

std::vector<EventAggregationBaseMaster::Row> GetAggregations(const EventMaster& event) {
    // A raid boss is looked up by the id of the aggregation itself, so a match means that the
    // ranking belongs to a boss.
    return EventAggregationBaseMaster::Where(
               [&](auto& row) { return row->EventId == event.Id && !RaidBossMaster::GetOrDefault(row->Id); })
        .ToList();
}

std::vector<EventRankingRewardMaster::Row> GetRankingRewards(const EventAggregationBaseMaster& aggregation) {
    return aggregation.AggregationType == EventAggregationType::RaveSeasonPoint
               ? aggregation.GetEventRaveSplitRankingRewardMasters(FindRaveSeason(aggregation.EventId))
               : aggregation.GetEventRankingRewardMasters();
}

std::vector<int> GetDays(const EventAggregationBaseMaster& aggregation, DateTime now) {
    if (!IsDaily(aggregation))
        return {EventRank::MainNumber};
    const auto event = aggregation.Event();
    // One second before the close is the latest moment that counts. A day that would begin exactly
    // at the close is left out, and the list stops growing after the event.
    const DateTime latest = std::min(now, event->ReceptionCloseDate.AddSeconds(-1));
    std::vector<int> days;
    // Days are numbered from 1 without gaps, and the loop ends at the first one that begins after
    // latest. During the third day the result is 1, 2, 3; before the event starts it is empty,
    // which callers must check before they use back().
    for (int day = 1; event->StartDate <= latest && event->GetDailyRankingDateTime(day).first <= latest; ++day)
        days.push_back(day);
    return days;
}

// ---- points

int GetEventPoints(Player& player, int aggregationId, int day) {
    const auto aggregation = EventAggregationBaseMaster::GetOrDefault(aggregationId);
    if (!aggregation)
        return 0;
    // Read through GetEventRecord, so points of an earlier round aren't taken for present ones.
    return FindPoints(GetEventRecord(player, *aggregation->Event()).points, aggregationId, day);
}

void AddEventPoints(Player& player, int aggregationId, int points) {
    const auto own = EventAggregationBaseMaster::Get(aggregationId);
    const auto event = own->Event();
    EventRecord& record = GetEventRecord(player, *event);
    // Points of another kind stay in their own ranking. Main points are spread: 500 earned on day
    // 3 go to the main ranking, to day 3 of a daily one, and to a ranking for a part of the event
    // whose term is running.
    if (own->AggregationType != EventAggregationType::MainAddPoint)
        Add(record.points[aggregationId][EventRank::MainNumber], points);
    else
        for (const auto& aggregation : GetAggregations(*event))
            if (const auto days = GetDays(*aggregation, player.now);
                CountsMainPoints(*aggregation, player.now) && !days.empty())
                Add(record.points[aggregation->Id][days.back()], points);
    SharePoints(player, event->Id, record);
}

void KeepBestEventPoints(Player& player, int aggregationId, int points) {
    const auto event = EventAggregationBaseMaster::Get(aggregationId)->Event();
    EventRecord& record = GetEventRecord(player, *event);
    // A ranking without a result starts at 0, and a lower result than the best leaves it as it is.
    int& best = record.points[aggregationId][EventRank::MainNumber];
    best = std::max(best, points);
    SharePoints(player, event->Id, record);
}

AnyEventData CreateEventData(EventType type) {
    AnyEventData data;
    // The type is known only at run time, but emplace needs the index at compile time, so the fold
    // tries each index and builds the one that matches. The values of EventType must therefore
    // follow the order of the alternatives in AnyEventData. A value beyond them leaves the first
    // alternative.
    [&]<size_t... Index>(std::index_sequence<Index...>) {
        ((Index == size_t(type) ? void(data.emplace<Index>()) : void()), ...);
    }(std::make_index_sequence<std::variant_size_v<AnyEventData>>());
    return data;
}

void AddEventRanks(Player& player, const EventMaster& event, AnyEventData& data) {
    // Null for data that has no ranks to fill; the loop then adds nothing.
    EventDataBase* base = BaseOf(data);
    for (const auto& aggregation : GetAggregations(event))
        if (const auto days = GetDays(*aggregation, player.now); base && !days.empty())
            base->Ranks[{aggregation->Id, days.back()}] = GetEventRank(player, aggregation->Id, days.back());
}

int GetStoryPoints(Player& player, EpisodeCategory category, int episodeId) {
    const auto episode = category == EpisodeCategory::Event ? EventEpisodeMaster::GetOrDefault(episodeId) : nullptr;
    if (!episode)
        return 0;
    const auto current = EventMaster::GetCurrentOrDefault(player.now);
    // A running event can also show the stories of another event, named by RedirectEpisodeEventId.
    // Those are released by the points of the running event too.
    if (current && (current->Id == episode->EventId || current->RedirectEpisodeEventId == episode->EventId)) {
        const auto aggregation = GetMainAggregation(*current);
        return CountStoryPoints(*current, *EpisodeMaster::Get({category, episodeId}),
                                aggregation ? GetEventPoints(player, aggregation->Id) : 0);
    }
    const auto event = EventMaster::GetOrDefault(episode->EventId);
    // INT_MAX exceeds what a story can require, so it releases all of them, and 0 stands for a
    // story that is closed.
    return event && IsStoryReleased(*event, player.data, player.now) ? INT_MAX : 0;
}

// ---- rewards

OrderedMap<int, int> GetRewardedPoints(Player& player, const EventMaster& event) {
    const EventRecord& record = GetEventRecord(player, event);
    OrderedMap<int, int> points;
    for (const auto& aggregation : GetAggregations(event))
        if (const auto days = GetDays(*aggregation, player.now); !days.empty())
            points[aggregation->Id] = FindPoints(record.rewarded, aggregation->Id, days.back());
    return points;
}

// The record is marked by this call, not when the rewards are granted. A caller that drops the
// list loses them for the player.
std::vector<Reward> TakePointRewards(Player& player, const EventMaster& event) {
    return TakePointRewards(GetEventRecord(player, event), event, player.now);
}

void SettleEvent(Player& player, const EventMaster& event) {
    EventRecord& record = GetEventRecord(player, event);
    // The record is fetched first, which may already settle the former round. From the
    // announcement on GetEventRecord leaves isSettled alone, so this runs once per round.
    if (event.ResultAnnouncementDate <= player.now && !record.isSettled)
        Settle(player, event, record);
}

} // namespace LocalServer
