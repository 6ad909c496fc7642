#pragma once
#include "localserver/features/events/EventFeature.h"
#include "shared/events/EventRaid.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"

// The bosses of a raid event, which all players of this server share, and what they do to them.

namespace LocalServer {

/// Who brought a boss down to an HP threshold, and when.
struct RaidPassing {
    int64_t userId = 0;
    DateTime time;

    FIELDS(userId, time)
};

/// One appearance of a boss.
struct RaidBoss {
    int id = 0;
    int number = 0; ///< counts the appearances, from 1
    int64_t hp = 0;
    std::map<int64_t, int> damages;      ///< by the accounts of this server
    int64_t othersDamage = 0;            ///< by the made-up players
    DateTime seen;                       ///< until then the attacks of the made-up players are counted
    std::map<int, RaidPassing> passings; ///< by `RaidBossHpBonusMaster`
    int64_t beatenBy = 0;                ///< who hit it last
    std::set<int64_t> unpaid;            ///< who took part, and does not know yet that it has fallen

    FIELDS(id, number, hp, damages, othersDamage, seen, passings, beatenBy, unpaid)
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

/// What all players have done in a raid event that began then.
struct RaidRound {
    int eventId = 0;
    DateTime start;
    std::map<int, RaidBoss> present; ///< by line
    std::vector<RaidBoss> beaten;

    FIELDS(eventId, start, present, beaten)

    /// A boss that is there or was beaten, or null. Number 0 stands for the one that is there.
    RaidBoss* Find(int bossId, int number);
    /// Moves a boss that has fallen to the beaten ones, and returns its line. Everybody who took part is to be paid.
    int Retire(int bossId, int number);
    int CountBeaten(bool isSpecial) const;
};

/// Shared by all players. A round stays until the next one has begun and everybody is paid.
struct RaidRounds {
    static constexpr std::string_view Key = "RaidRounds";

    std::vector<RaidRound> rounds;

    FIELDS(rounds)

    RaidRound& Get(int eventId, DateTime start);
};

/// The next boss of a line. `hours` is for how long the made-up players have attacked it already.
RaidBoss MakeRaidBoss(Player& player, const RaidLine& line, int number, double hours = 0);
/// Counts what the made-up players have done since the last time. They leave the last tenth of the HP to the accounts.
void LetOthersAttack(Player& player, RaidBoss& boss);
/// Returns the HP thresholds that the player has passed with it. A song that another player's last hit has outrun still
/// counts as taking part.
std::vector<RaidBossHpBonusMaster::Row> Attack(Player& player, RaidBoss& boss, int damage);

int GetDamage(const Player& player, const RaidBoss& boss);
/// The others who have attacked the boss, with their damage.
std::vector<RankedPlayer> GetRaidShares(Player& player, const RaidBoss& boss);
/// As the client gets it, with the player's rank.
RaidBossInfo Describe(Player& player, const RaidBoss& boss);

} // namespace LocalServer
