#include "localserver/features/fanactivity/Contest.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/Rounds.h"
#include "shared/GameDay.h"

#include <cmath>

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

constexpr int MembersOfASupporter = 2;

struct ThemeVotes {
    DateTime start; ///< of the theme's term in which they were given
    Votes votes;

    FIELDS(start, votes)
};

/// Shared by all players.
struct FanVotes {
    static constexpr std::string_view Key = "FanVotes";

    OrderedMap<int, Votes> months; ///< by year and month: 202602
    OrderedMap<int, ThemeVotes> themes;
    DateTime day; ///< on which the leaders were noted
    OrderedMap<int, int64_t> leaders;

    FIELDS(months, themes, day, leaders)
};

int GetMonthId(DateTime day) { return day.Year() * 100 + day.Month(); }

/// A theme's votes in its present term. A past theme has those that were given when it was a present one.
Votes& GetVotes(Player& player, const VadozaderThemeMaster& theme) {
    auto& themes = player.SharedState<FanVotes>().themes;
    HandOn<VadozaderThemeMaster>(themes, [](auto& row, auto& round) { return FindTerm(row, round.start); });
    auto& round = themes[theme.Id];
    round.start = theme.StartDate;
    return round.votes;
}

bool IsSupporter(int64_t madeUpId, int characterId) {
    auto members = GetMembers();
    Dice dice{uint64_t(madeUpId)};
    for (int i = 0; i < MembersOfASupporter && !members.empty(); ++i)
        if (Zarodor::Extensions::GetAndRemove(members, dice.Between(0, int(members.size()) - 1)) == characterId)
            return true;
    return false;
}

/// What a made-up player has at the end. Few have many points.
int GetFinalPoints(int64_t madeUpId, const Contest& contest, int characterId) {
    Dice dice(uint64_t(madeUpId), contest.id * 100 + uint64_t(characterId));
    const int zeal = dice.Between(3, 100);
    return std::max(contest.mostPoints * zeal / 100 * dice.Between(10, 100) / 100, 1);
}

void NoteLeaders(Player& player, const DayBegan& today) {
    auto& shared = player.SharedState<FanVotes>();
    if (std::exchange(shared.day, today.day) == today.day)
        return;
    const Contest month = GetMonthlyContest(player, today.day.AddDays(-1));
    shared.leaders.clear();
    for (int characterId : GetMembers())
        if (const auto standings = GetStandings(player, month, characterId, StartOfGameDay(today.day));
            !standings.empty())
            shared.leaders[characterId] = standings.front().userId;
}

} // namespace

std::vector<int> GetMembers() {
    const auto row = CommonValueMaster::GetOrDefault(CommonValueType::VadozaderAvailableCharacterIds);
    return row ? row->IntValues : std::vector<int>();
}

Contest GetMonthlyContest(Player& player, DateTime day) {
    constexpr int MostPoints = 900; // some ten songs a day
    const DateTime first(day.Year(), day.Month(), 1);
    const int id = GetMonthId(day);
    return {uint64_t(id), StartOfGameDay(first), StartOfGameDay(first.AddMonths(1)), MostPoints,
            GetOrDefault(player.SharedState<FanVotes>().months, id)};
}

Contest GetContest(Player& player, const VadozaderThemeMaster& theme) {
    constexpr int MostPoints = 300, LongestTerm = 1000;
    // From its term, so that the made-up players voted the same when the theme has become a past one.
    const int start = (theme.StartDate - DateTime()).Days(), length = (theme.EndDate - theme.StartDate).Days();
    return {uint64_t(start) * LongestTerm + uint64_t(length), theme.StartDate, theme.ReceptionCloseDate, MostPoints,
            GetVotes(player, theme)};
}

std::vector<Standing> GetStandings(Player& player, const Contest& contest, int characterId, DateTime at) {
    std::vector<Standing> standings;
    const double duration = std::max((contest.end - contest.start).TotalSeconds(), 1.0);
    const double share = std::clamp((at - contest.start).TotalSeconds() / duration, 0.0, 1.0);
    for (int64_t userId : GetRoster(player.world))
        if (IsSupporter(userId, characterId))
            standings.push_back({userId, int64_t(std::ceil(GetFinalPoints(userId, contest, characterId) * share)), 0});
    for (const auto& [userId, points] : GetOrDefault(contest.votes, characterId))
        if (UserExists(player, userId))
            standings.push_back({userId, points, 0});
    std::erase_if(standings, [](const Standing& standing) { return standing.points < 1; });
    std::ranges::stable_sort(standings, std::greater(), &Standing::points);
    for (size_t i = 0; i < standings.size(); ++i)
        standings[i].rank =
            i > 0 && standings[i].points == standings[i - 1].points ? standings[i - 1].rank : int(i) + 1;
    return standings;
}

int64_t GetTotal(const std::vector<Standing>& standings) {
    int64_t total = 0;
    for (const Standing& standing : standings)
        total += standing.points;
    return total;
}

const Standing* Find(const std::vector<Standing>& standings, int64_t userId) {
    const auto found = std::ranges::find(standings, userId, &Standing::userId);
    return found == standings.end() ? nullptr : &*found;
}

void AddVotes(Player& player, DateTime day, int characterId, int64_t points) {
    player.SharedState<FanVotes>().months[GetMonthId(day)][characterId][player.id] += points;
}

void AddVotes(Player& player, const VadozaderThemeMaster& theme, int characterId, int64_t points) {
    GetVotes(player, theme)[characterId][player.id] += points;
}

const OrderedMap<int, int64_t>& GetYesterdaysLeaders(Player& player) { return player.SharedState<FanVotes>().leaders; }

// A player's first call of a day comes before their votes, so the leaders noted then are those of the day before.
FEATURE(FanContests) { feature.On<DayBegan>(NoteLeaders); }

} // namespace LocalServer
