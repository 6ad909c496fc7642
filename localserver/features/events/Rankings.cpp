// The other players of an event's rankings. Their points follow from their ids, and rise evenly until the ranking
// closes.
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/events/EventRecords.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/EventRewardMasters.h"

namespace LocalServer {
namespace {

constexpr size_t TopCount = 20, AroundCount = 5; // on each side of the player

/// The same players stand in most rankings of a response.
using Profiles = std::map<int64_t, std::shared_ptr<UserProfile>>;

std::pair<DateTime, DateTime> GetTerm(const EventAggregationBaseMaster& aggregation, int day) {
    return day == EventRank::MainNumber ? std::pair(aggregation.StartDate(), aggregation.ReceptionCloseDate())
                                        : aggregation.Event()->GetDailyRankingDateTime(day);
}

double GetElapsedShare(std::pair<DateTime, DateTime> term, DateTime now) {
    const double whole = (term.second - term.first).TotalSeconds();
    return whole > 0 ? std::clamp((now - term.first).TotalSeconds() / whole, 0.0, 1.0) : 1;
}

/// The other players with the points that they have when this share of the term has passed.
std::vector<RankedPlayer> GetRivals(Player& player, const EventAggregationBaseMaster& aggregation, int day,
                                    double share) {
    constexpr int DaysPerEvent = 5;
    int least = 500, most = 60'000;
    if (aggregation.AggregationType == EventAggregationType::DailyAddPoint)
        least /= DaysPerEvent, most /= DaysPerEvent;
    player.Emit(RivalPointsAsked{aggregation, least, most});
    std::vector<RankedPlayer> rivals;
    for (const int64_t userId : GetRoster(player.world)) {
        const int points = Dice(uint64_t(userId), uint64_t(aggregation.Id) * 100 + uint64_t(day)).Between(least, most);
        rivals.push_back({userId, Truncate(points * share)});
    }
    return rivals;
}

int64_t AddUp(const std::vector<RankedPlayer>& standings) {
    int64_t total = 0;
    for (const RankedPlayer& standing : standings)
        total += standing.points;
    return total;
}

int CountAhead(const std::vector<RankedPlayer>& rivals, int points) {
    return int(std::ranges::count_if(rivals, [=](const RankedPlayer& rival) { return rival.points > points; }));
}

EventRankingInfo MakeRanking(Player& player, const EventAggregationBaseMaster& aggregation,
                             std::vector<RankedPlayer> all, int points, Profiles& profiles) {
    std::erase_if(all, [](const RankedPlayer& rival) { return rival.points == 0; });
    if (points > 0) // before all others with as many points
        all.insert(all.begin(), {player.id, points});
    std::ranges::stable_sort(all, std::greater(), &RankedPlayer::points);

    const auto show = [&](size_t index) {
        auto& profile = profiles[all[index].userId];
        if (!profile)
            profile = GetProfile(player, all[index].userId);
        return EventRank{all[index].points, int(index) + 1, profile};
    };
    EventRankingInfo ranking;
    for (size_t i = 0; i < std::min(all.size(), TopCount); ++i)
        ranking.TopRankings.push_back(show(i));
    if (points > 0) {
        const size_t own = size_t(std::ranges::find(all, player.id, &RankedPlayer::userId) - all.begin());
        for (size_t i = own - std::min(own, AroundCount); i < std::min(all.size(), own + AroundCount + 1); ++i)
            ranking.AroundMeRankings.push_back(show(i));
    }
    for (const auto& row : GetRankingRewards(aggregation))
        if (const auto last = size_t(row->LowestRanking);
            last > 0 && last <= all.size() &&
            std::ranges::none_of(ranking.Borders, [&](auto& border) { return border.Rank == row->LowestRanking; }))
            ranking.Borders.push_back(show(last - 1));
    std::ranges::sort(ranking.Borders, {}, &EventRank::Rank);
    return ranking;
}

EventRankingInfo MakeRanking(Player& player, const EventAggregationBaseMaster& aggregation, int day,
                             Profiles& profiles) {
    const double share = GetElapsedShare(GetTerm(aggregation, day), player.now);
    return MakeRanking(player, aggregation, GetRivals(player, aggregation, day, share),
                       GetEventPoints(player, aggregation.Id, day), profiles);
}

} // namespace

int64_t GetAllPlayersPoints(Player& player, const EventAggregationBaseMaster& aggregation) {
    const double share = GetElapsedShare(GetTerm(aggregation, EventRank::MainNumber), player.now);
    return GetEventPoints(player, aggregation.Id) + AddUp(GetRivals(player, aggregation, EventRank::MainNumber, share));
}

int64_t GetFinalPointsOfAll(Player& player, const EventAggregationBaseMaster& aggregation, int points) {
    return points + AddUp(GetRivals(player, aggregation, EventRank::MainNumber, 1));
}

int GetFinalRank(Player& player, const EventAggregationBaseMaster& aggregation, int day, int points) {
    return CountAhead(GetRivals(player, aggregation, day, 1), points) + 1;
}

EventRank GetEventRank(Player& player, int aggregationId, int day) {
    const auto aggregation = EventAggregationBaseMaster::Get(aggregationId);
    const int points = GetEventPoints(player, aggregationId, day);
    if (points == 0)
        return {};
    const double share = GetElapsedShare(GetTerm(*aggregation, day), player.now);
    return {.Point = points, .Rank = CountAhead(GetRivals(player, *aggregation, day, share), points) + 1};
}

EventRankingInfo GetEventRanking(Player& player, int aggregationId, int day) {
    Profiles profiles;
    return MakeRanking(player, *EventAggregationBaseMaster::Get(aggregationId), day, profiles);
}

EventRankingInfo RankPlayers(Player& player, const EventAggregationBaseMaster& aggregation,
                             std::vector<RankedPlayer> others, int points) {
    Profiles profiles;
    return MakeRanking(player, aggregation, std::move(others), points, profiles);
}

EventRankings GetEventRankings(Player& player, const EventMaster& event) {
    Profiles profiles;
    EventRankings rankings;
    for (const auto& aggregation : GetAggregations(event))
        for (const int day : GetDays(*aggregation, player.now))
            rankings[{aggregation->Id, day}] = MakeRanking(player, *aggregation, day, profiles);
    return rankings;
}

} // namespace LocalServer
