#pragma once
#include "localserver/features/raid/Bosses.h"

// Accounts from before players shared the bosses have stored some of their own. These join the shared ones.

namespace LocalServer {

struct OwnRaidBoss {
    int id = 0;
    int number = 0;
    int64_t hp = 0;
    int damage = 0; ///< by the player
    int64_t othersDamage = 0;
    std::map<int, RaidPassing> passings;

    FIELDS(id, number, hp, damage, othersDamage, passings)
};

struct OwnRaidBosses {
    std::map<int, OwnRaidBoss> present; ///< by line
    std::vector<OwnRaidBoss> beaten;
    size_t announced = 0; ///< how many of these the player was paid for

    FIELDS(present, beaten, announced)

    /// The bosses of all players are as far as those of the one who was furthest.
    void Join(RaidRound& round, DateTime now, int64_t userId) const;
};

} // namespace LocalServer
