#pragma once
#include "localserver/game/Player.h"
#include "shared/masters/VadozaderMasters.h"

// Whoever supports a character is ranked by the points of their votes: in each month, and in each theme in which the
// character takes part. Made-up players reach their points evenly, so a ranking moves every day.

namespace LocalServer {

/// Points of the accounts of this server, by character and user.
using Votes = OrderedMap<int, OrderedMap<int64_t, int64_t>>;

struct Contest {
    uint64_t id; ///< for the dice
    DateTime start, end;
    int mostPoints; ///< of a made-up player
    Votes votes;
};

Contest GetMonthlyContest(Player& player, DateTime day);
Contest GetContest(Player& player, const VadozaderThemeMaster& theme);

struct Standing {
    int64_t userId;
    int64_t points;
    int rank; ///< the same for equal points
};

/// The supporters of a character at a time, the best first.
std::vector<Standing> GetStandings(Player& player, const Contest& contest, int characterId, DateTime at);
int64_t GetTotal(const std::vector<Standing>& standings);
/// Null when the user has no points.
const Standing* Find(const std::vector<Standing>& standings, int64_t userId);

/// Adds the player's points to the contest of a day's month, or to a theme's.
void AddVotes(Player& player, DateTime day, int characterId, int64_t points);
void AddVotes(Player& player, const VadozaderThemeMaster& theme, int characterId, int64_t points);

/// The characters whom players can support. Empty without the fan activity's tables.
std::vector<int> GetMembers();
/// Who led each character's ranking when the day began.
const OrderedMap<int, int64_t>& GetYesterdaysLeaders(Player& player);

} // namespace LocalServer
