/*
 * Merges the bosses stored by one account into a shared round, without changing the stored ones.
 * Beaten bosses go first, since retiring them frees their lines for the account's present ones. A
 * present boss that the shared line has already passed is filed as beaten and still to be paid.
 */
#include "localserver/features/raid/OwnBosses.h"

namespace LocalServer {
namespace {

// The account's own damage is left to the callers. With `seen` set to now, the made-up players get
// no attacks for the time before.
RaidBoss Share(const OwnRaidBoss& own, DateTime now) {
    return {.id = own.id,
            .number = own.number,
            .hp = own.hp,
            .othersDamage = own.othersDamage,
            .seen = now,
            .passings = own.passings};
}

void JoinBeaten(RaidRound& round, const OwnRaidBoss& own, DateTime now, int64_t userId, bool isPaid) {
    round.Retire(own.id, own.number); // another account may still have fought it
    RaidBoss* known = round.Find(own.id, own.number);
    RaidBoss& boss = known ? *known : round.beaten.emplace_back(Share(own, now));
    if (own.hp == 0)
        boss.beatenBy = userId;
    boss.hp = 0;
    boss.damages[userId] = own.damage;
    if (!isPaid)
        boss.unpaid.insert(userId);
}

} // namespace

void OwnRaidBosses::Join(RaidRound& round, DateTime now, int64_t userId) const {
    for (size_t i = 0; i < beaten.size(); ++i)
        JoinBeaten(round, beaten[i], now, userId, i < announced);
    for (const auto& [line, own] : present) {
        const auto shared = round.present.try_emplace(line, Share(own, now)).first;
        RaidBoss& boss = shared->second;
        if (boss.number > own.number) { // the others have beaten it since
            if (own.damage > 0)
                JoinBeaten(round, own, now, userId, false);
            continue;
        }
        // With 700 HP shared and 500 stored, 500 remain.
        boss.hp = std::min(boss.hp, own.hp);
        if (own.damage > 0)
            boss.damages[userId] = own.damage;
    }
}

} // namespace LocalServer
