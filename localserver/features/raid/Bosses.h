#pragma once
#include "localserver/features/events/EventFeature.h"
#include "shared/events/EventRaid.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"

// The bosses of a raid event, and what all players do to them.

namespace LocalServer {

/// Who brought a boss down to an HP threshold, and when.
struct RaidPassing {
    int64_t userId = 0;
    DateTime time;

    FIELDS(userId, time)
};

/// One appearance of a boss, until it is beaten.
struct RaidBoss {
    int id = 0;
    int number = 0; ///< counts the appearances, from 1
    int64_t hp = 0;
    int damage = 0; ///< by the player
    int64_t othersDamage = 0;
    DateTime seen;                       ///< until then the attacks of the others are counted
    std::map<int, RaidPassing> passings; ///< by `RaidBossHpBonusMaster`

    FIELDS(id, number, hp, damage, othersDamage, seen, passings)
};

/// Bosses that come one after the other. A normal boss comes again and again.
struct RaidLine {
    int id = 0;               ///< unique in the event
    std::vector<int> bossIds; ///< those whose term is running
    bool repeatsLast = false; ///< otherwise it begins anew

    int GetBossId(int number) const;
};

/// The lines of an event with a boss that is there now.
std::vector<RaidLine> GetRaidLines(const EventMaster& event, bool isSpecial, DateTime now);

/// The next boss of a line. `hours` is for how long the others have attacked it already.
RaidBoss MakeRaidBoss(Player& player, const RaidLine& line, int number, double hours = 0);
/// Counts what the others have done since the last time. They leave the last tenth of the HP to the player.
void LetOthersAttack(Player& player, RaidBoss& boss);
/// Returns the HP thresholds that the player has passed with it.
std::vector<RaidBossHpBonusMaster::Row> Attack(Player& player, RaidBoss& boss, int damage);

/// The others who have attacked the boss, with their damage.
std::vector<RankedPlayer> GetRaidShares(Player& player, const RaidBoss& boss);
/// As the client gets it, with the player's rank.
RaidBossInfo Describe(Player& player, const RaidBoss& boss);

} // namespace LocalServer
