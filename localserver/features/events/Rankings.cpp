// The other players of an event's rankings: the accounts of this server, and the made-up players, whose points follow
// from their ids and rise evenly until the ranking closes.
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/events/EventRecords.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/EventRewardMasters.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

// The player's own part shows up to 11 places: five before, the player, and five after.
constexpr size_t TopCount = 20, AroundCount = 5; // on each side of the player

/// What the accounts have reached in an event that began then.
struct SharedPoints {
    int eventId = 0;
    DateTime start;
    std::map<int, std::map<int, std::map<int64_t, int>>> points; ///< by aggregation, day and user

    FIELDS(eventId, start, points)
};

/// Shared by all players. An event that is over stays for those who have not come back for its results.
struct EventStandings {
    static constexpr std::string_view Key = "EventStandings";

    std::vector<SharedPoints> events;

    FIELDS(events)

    SharedPoints* Find(int eventId, DateTime start) {
        const auto found = std::ranges::find_if(
            events, [=](const SharedPoints& shared) { return shared.eventId == eventId && shared.start == start; });
        // The pointer leads into the vector and holds only until an event is added or erased.
        return found == events.end() ? nullptr : &*found;
    }
};

/// The same players stand in most rankings of a response.
using Profiles = std::map<int64_t, std::shared_ptr<UserProfile>>;

std::pair<DateTime, DateTime> GetTerm(const EventAggregationBaseMaster& aggregation, int day) {
    // The main ranking runs for the aggregation's own term, a daily one for the term of its day.
    return day == EventRank::MainNumber ? std::pair(aggregation.StartDate(), aggregation.ReceptionCloseDate())
                                        : aggregation.Event()->GetDailyRankingDateTime(day);
}

double GetElapsedShare(std::pair<DateTime, DateTime> term, DateTime now) {
    const double whole = (term.second - term.first).TotalSeconds();
    // Six hours into a day give 0.25. The share is 0 before the term and 1 after it. A term
    // without length counts as over, which also avoids a division by zero.
    return whole > 0 ? std::clamp((now - term.first).TotalSeconds() / whole, 0.0, 1.0) : 1;
}

/// The other players with the points that they have when this share of the term has passed.
std::vector<RankedPlayer> GetRivals(Player& player, const EventAggregationBaseMaster& aggregation, DateTime start,
                                    int day, double share) {
    constexpr int DaysPerEvent = 5;
    int least = 500, most = 60'000;
    // A daily ranking gets a fifth of the range, here 100 to 12'000, as its points come from a
    // single day.
    if (aggregation.AggregationType == EventAggregationType::DailyAddPoint)
        least /= DaysPerEvent, most /= DaysPerEvent;
    player.Emit(RivalPointsAsked{aggregation, least, most});
    std::vector<RankedPlayer> rivals;
    for (const int64_t userId : GetRoster(player.world)) {
        // The dice are seeded with the user and the ranking, so the final points are the same on
        // each call and need not be stored. The day is added to the id times 100: aggregation 12
        // on day 3 gives 1203, which keeps days below 100 apart.
        const int points = Dice(uint64_t(userId), uint64_t(aggregation.Id) * 100 + uint64_t(day)).Between(least, most);
        // Someone with 40'000 final points has 10'000 when a quarter of the term has passed.
        rivals.push_back({userId, Truncate(points * share)});
    }
    // Points of real accounts are used as they were last shared, without the share of the term.
    // The player is left out, so callers must add the player's own points themselves.
    if (const SharedPoints* shared = player.SharedState<EventStandings>().Find(aggregation.EventId, start))
        for (const auto& [userId, points] : GetOrDefault(GetOrDefault(shared->points, aggregation.Id), day))
            if (userId != player.id)
                rivals.push_back({userId, points});
    return rivals;
}

/// As they are now.
std::vector<RankedPlayer> GetRivals(Player& player, const EventAggregationBaseMaster& aggregation, int day) {
    return GetRivals(player, aggregation, aggregation.Event()->StartDate, day,
                     GetElapsedShare(GetTerm(aggregation, day), player.now));
}

int64_t AddUp(const std::vector<RankedPlayer>& standings) {
    // Summed in 64 bits, since the points of many players together can exceed an int.
    int64_t total = 0;
    for (const RankedPlayer& standing : standings)
        total += standing.points;
    return total;
}

int CountAhead(const std::vector<RankedPlayer>& rivals, int points) {
    // Only strictly more points count as ahead. Against 900, 700, 700 and 500, a player with 700
    // has one ahead and gets rank 2.
    return int(std::ranges::count_if(rivals, [=](const RankedPlayer& rival) { return rival.points > points; }));
}

EventRankingInfo MakeRanking(Player& player, const EventAggregationBaseMaster& aggregation,
                             std::vector<RankedPlayer> all, int points, Profiles& profiles) {
    // Whoever has no points yet isn't ranked, which is common at the start of a term.
    std::erase_if(all, [](const RankedPlayer& rival) { return rival.points == 0; });
    if (points > 0) // before all others with as many points
        all.insert(all.begin(), {player.id, points});
    // The sort must be stable: it keeps the player, inserted at the front, before others with
    // equal points.
    std::ranges::stable_sort(all, std::greater(), &RankedPlayer::points);
    // Points of 900, 700, 700 and 500 get the ranks 1, 2, 2 and 4.
    const auto rankOf = [&](int reached) { return CountAhead(all, reached) + 1; }; // equal points have the same rank

    const auto show = [&](size_t index) {
        auto& profile = profiles[all[index].userId];
        if (!profile)
            profile = GetProfile(player, all[index].userId);
        return EventRank{all[index].points, rankOf(all[index].points), profile};
    };
    EventRankingInfo ranking;
    for (size_t i = 0; i < std::min(all.size(), TopCount); ++i)
        ranking.TopRankings.push_back(show(i));
    if (points > 0) {
        const size_t own = size_t(std::ranges::find(all, player.id, &RankedPlayer::userId) - all.begin());
        // The index is unsigned, so the start subtracts at most own and can't wrap below 0. With
        // own at 2, the places 0 to 7 are shown, if there are so many.
        for (size_t i = own - std::min(own, AroundCount); i < std::min(all.size(), own + AroundCount + 1); ++i)
            ranking.AroundMeRankings.push_back(show(i));
    }
    // A border is the last place that still earns a reward, shown with the points of whoever holds
    // it. Places beyond the number of players are left out, and rows with the same lowest rank
    // give one border.
    for (const auto& row : GetRankingRewards(aggregation))
        if (const auto last = size_t(row->LowestRanking);
            last > 0 && last <= all.size() &&
            std::ranges::none_of(ranking.Borders, [&](auto& border) { return border.Rank == row->LowestRanking; }))
            ranking.Borders.emplace_back(show(last - 1)).Rank = row->LowestRanking;
    std::ranges::sort(ranking.Borders, {}, &EventRank::Rank);
    return ranking;
}

EventRankingInfo MakeRanking(Player& player, const EventAggregationBaseMaster& aggregation, int day,
                             Profiles& profiles) {
    return MakeRanking(player, aggregation, GetRivals(player, aggregation, day),
                       GetEventPoints(player, aggregation.Id, day), profiles);
}

} // namespace

void SharePoints(Player& player, int eventId, const EventRecord& record) {
    // Without points there is nothing to show, so a mere visit makes no entry.
    if (record.points.empty())
        return;
    auto& standings = player.SharedState<EventStandings>();
    SharedPoints* shared = standings.Find(eventId, record.start);
    if (!shared) {
        // Old rounds are cleared out only when a new one is added. This must happen before the new
        // entry's address is taken, because erasing moves the elements of the vector.
        std::erase_if(standings.events, [&](auto& event) { return event.start < player.now.AddYears(-1); });
        shared = &standings.events.emplace_back(SharedPoints{.eventId = eventId, .start = record.start});
    }
    for (const auto& [aggregationId, days] : record.points)
        for (const auto& [day, points] : days)
            shared->points[aggregationId][day][player.id] = points;
}

int64_t GetAllPlayersPoints(Player& player, const EventAggregationBaseMaster& aggregation) {
    return GetEventPoints(player, aggregation.Id) + AddUp(GetRivals(player, aggregation, EventRank::MainNumber));
}

int64_t GetFinalPointsOfAll(Player& player, const EventAggregationBaseMaster& aggregation, DateTime start, int points) {
    // A share of 1 gives the made-up players their final points, whatever the time is now.
    return points + AddUp(GetRivals(player, aggregation, start, EventRank::MainNumber, 1));
}

int GetFinalRank(Player& player, const EventAggregationBaseMaster& aggregation, DateTime start, int day, int points) {
    return CountAhead(GetRivals(player, aggregation, start, day, 1), points) + 1;
}

EventRank GetEventRank(Player& player, int aggregationId, int day) {
    const auto aggregation = EventAggregationBaseMaster::Get(aggregationId);
    const int points = GetEventPoints(player, aggregationId, day);
    // A player without points has no rank, and the empty result says so.
    if (points == 0)
        return {};
    return {.Point = points, .Rank = CountAhead(GetRivals(player, *aggregation, day), points) + 1};
}

EventRankingInfo GetEventRanking(Player& player, int aggregationId, int day) {
    Profiles profiles;
    return MakeRanking(player, *EventAggregationBaseMaster::Get(aggregationId), day, profiles);
}

// For rankings whose other players the caller supplies. They must not include the player, who is
// inserted from the given points.
EventRankingInfo RankPlayers(Player& player, const EventAggregationBaseMaster& aggregation,
                             std::vector<RankedPlayer> others, int points) {
    Profiles profiles;
    return MakeRanking(player, aggregation, std::move(others), points, profiles);
}

EventRankings GetEventRankings(Player& player, const EventMaster& event) {
    // One cache serves all rankings of the response, so a player who stands in several of them has
    // the profile fetched once.
    Profiles profiles;
    EventRankings rankings;
    for (const auto& aggregation : GetAggregations(event))
        for (const int day : GetDays(*aggregation, player.now))
            rankings[{aggregation->Id, day}] = MakeRanking(player, *aggregation, day, profiles);
    return rankings;
}

FEATURE(EventStandings) {
    feature.On<AccountDeleted>([](Player& player, auto&) {
        // Goes through all events kept, old rounds included. Otherwise the deleted account would
        // go on as a rival in the rankings of the others.
        for (SharedPoints& shared : player.SharedState<EventStandings>().events)
            for (auto& [aggregationId, days] : shared.points)
                for (auto& [day, points] : days)
                    points.erase(player.id);
    });
}

} // namespace LocalServer
