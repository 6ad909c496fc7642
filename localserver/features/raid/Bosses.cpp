/*
 * Decides which raid bosses appear, applies damage to them and works out who did how much. A boss
 * starts in `MakeRaidBoss`, `LetOthersAttack` catches up on the time since `seen`, `Attack` adds a
 * player's own damage, and `Retire` moves the boss to the beaten ones and notes who is to be paid.
 * What each made-up player did is not stored but rolled again from fixed seeds, so that shares and
 * ranks agree from call to call.
 */
#include "localserver/features/raid/Bosses.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/Term.h"

namespace LocalServer {
namespace {

// The part of a boss's full HP that the others take in an hour. From full HP they need three hours
// to reach the last tenth, where they stop.
constexpr double OthersSharePerHour = 0.3;

/// The made-up players who take part, and how much each does. A few do most of the work.
std::vector<std::pair<int64_t, int64_t>> GetEfforts(Player& player, const RaidBoss& boss) {
    constexpr int PercentWhoTakePart = 20;
    std::vector<std::pair<int64_t, int64_t>> efforts;
    for (const int64_t userId : GetRoster(player.world)) {
        // The seed depends only on the user, the boss and its number, so each call gives the same
        // efforts. Changing it or the order of the two rolls would also change the shares of
        // running bosses.
        Dice dice(uint64_t(userId), uint64_t(boss.id) * 100'000 + uint64_t(boss.number));
        const int64_t zeal = dice.Between(2'000, 10'000);
        // The cube spreads the efforts: a zeal of 10,000 weighs 125 times as much as one of 2,000.
        if (dice.Chance(PercentWhoTakePart))
            efforts.emplace_back(userId, zeal * zeal * zeal);
    }
    return efforts;
}

// Expects `boss.hp` to hold the new value already. Falling from 500 to 300 passes a bonus at 300
// but not one at 500, which the step that reached 500 has passed. So no bonus is passed twice.
std::vector<RaidBossHpBonusMaster::Row> GetPassedBonuses(const RaidBoss& boss, int64_t before) {
    return RaidBossHpBonusMaster::Where([&](auto& bonus) {
               return bonus->AggregationId == boss.id && boss.hp <= bonus->Hp && bonus->Hp < before;
           })
        .ToList();
}

} // namespace

// ---- who comes when

int RaidLine::GetBossId(int number) const {
    // Numbers start at 1, and lower ones count as 1. With three bosses, number 5 has index 4: a
    // loop gives the second boss (4 % 3 = 1), `repeatsLast` the third. The list must not be empty,
    // which `GetRaidLines` ensures.
    const size_t count = bossIds.size(), index = size_t(std::max(number, 1) - 1);
    return bossIds.at(repeatsLast ? std::min(index, count - 1) : index % count);
}

std::vector<RaidLine> GetRaidLines(const EventMaster& event, bool isSpecial, DateTime now) {
    const auto isThere = [&](int id) {
        const auto boss = RaidBossMaster::GetOrDefault(id);
        return boss && boss->EventId == event.Id && IsValidTerm(*boss, now);
    };
    std::vector<RaidLine> lines;
    if (!isSpecial) {
        // Each normal boss is a line of its own, so every number brings the same boss again.
        for (const auto& boss : RaidBossMaster::GetList())
            if (!boss->IsSpecial() && isThere(boss->Id))
                lines.push_back({boss->Id, {boss->Id}});
        return lines;
    }
    for (const auto& special : RaidSpecialBossMaster::GetList()) {
        // The id comes from the full list, so the line keeps it even while its first boss is
        // filtered out below.
        RaidLine line{.id = special->BossIds.empty() ? 0 : special->BossIds.front(),
                      .repeatsLast = special->BossLoopType == RaidBossLoopType::FinalLoop};
        std::ranges::copy_if(special->BossIds, std::back_inserter(line.bossIds), isThere);
        if (special->EventId == event.Id && !line.bossIds.empty())
            lines.push_back(std::move(line));
    }
    return lines;
}

// Dating `seen` back by `hours` lets the others attack for that time at once. With 1,000 HP and
// one hour, the boss starts at 700 if anyone takes part.
RaidBoss MakeRaidBoss(Player& player, const RaidLine& line, int number, double hours) {
    const int id = line.GetBossId(number);
    RaidBoss boss{.id = id, .number = number, .hp = RaidBossMaster::Get(id)->Hp, .seen = player.now.AddHours(-hours)};
    LetOthersAttack(player, boss);
    return boss;
}

// ---- rounds

RaidBoss* RaidRound::Find(int bossId, int number) {
    // Number 0 matches whichever boss with this id is present. A beaten one is found only by its
    // exact number. The pointer must not be used after `Retire` has moved the boss.
    for (auto& [line, boss] : present)
        if (boss.id == bossId && (number == 0 || boss.number == number))
            return &boss;
    const auto found =
        std::ranges::find_if(beaten, [=](const RaidBoss& boss) { return boss.id == bossId && boss.number == number; });
    return found == beaten.end() ? nullptr : &*found;
}

// Returns the id of the line that became free, or 0 if no such boss is present.
int RaidRound::Retire(int bossId, int number) {
    const auto found = std::ranges::find_if(
        present, [=](const auto& entry) { return entry.second.id == bossId && entry.second.number == number; });
    if (found == present.end())
        return 0;
    const int line = found->first;
    RaidBoss& boss = beaten.emplace_back(std::move(found->second));
    boss.hp = 0;
    // Pays everyone who has done damage so far. Those who join later are added by `Attack`.
    for (const auto& [userId, damage] : boss.damages)
        boss.unpaid.insert(userId);
    present.erase(found);
    return line;
}

int RaidRound::CountBeaten(bool isSpecial) const {
    return int(std::ranges::count_if(beaten, [=](const RaidBoss& boss) {
        // A boss without a master row is counted as neither special nor normal.
        const auto master = RaidBossMaster::GetOrDefault(boss.id);
        return master && master->IsSpecial() == isSpecial;
    }));
}

RaidRound& RaidRounds::Get(int eventId, DateTime start) {
    const auto found = std::ranges::find_if(
        rounds, [=](const RaidRound& round) { return round.eventId == eventId && round.start == start; });
    return found != rounds.end() ? *found : rounds.emplace_back(RaidRound{.eventId = eventId, .start = start});
}

// ---- attacks

void LetOthersAttack(Player& player, RaidBoss& boss) {
    const int64_t whole = RaidBossMaster::Get(boss.id)->Hp, before = boss.hp;
    const double perHour = double(whole) * OthersSharePerHour;
    // Moves on even if no damage follows, so the same hours are never counted twice. If the clock
    // went back, the time counts as 0.
    const DateTime since = std::exchange(boss.seen, player.now);
    const auto efforts = GetEfforts(player, boss);
    const auto possible = int64_t(perHour * std::max(0.0, (player.now - since).TotalHours()));
    // The others leave the last tenth standing. Of 1,000 HP with 150 left they take at most 50,
    // and from 100 down nothing, so they never beat a boss.
    const int64_t damage = std::min(possible, before - whole / 10);
    if (damage <= 0 || efforts.empty())
        return;
    boss.hp -= damage;
    boss.othersDamage += damage;
    for (const auto& bonus : GetPassedBonuses(boss, before)) {
        Dice dice(uint64_t(bonus->Id), uint64_t(boss.number));
        // Assumes steady damage: falling from 1,000 at 300 an hour, a bonus at 700 is passed one
        // hour after `since`.
        boss.passings[bonus->Id] = {dice.Pick(efforts).first, since.AddHours(double(before - bonus->Hp) / perHour)};
    }
}

std::vector<RaidBossHpBonusMaster::Row> Attack(Player& player, RaidBoss& boss, int damage) {
    if (damage <= 0)
        return {};
    const int64_t before = boss.hp;
    boss.hp = std::max<int64_t>(0, before - damage);
    // Only the blow that takes the last HP sets `beatenBy`. Whoever first hits a boss already at 0
    // is still noted for payment, but later hits do not add them again after they were paid.
    if (before > 0 && boss.hp == 0)
        boss.beatenBy = player.id;
    else if (before == 0 && !boss.damages.contains(player.id))
        boss.unpaid.insert(player.id);
    // Must follow the `contains` check above, because this access creates the entry.
    int& sum = boss.damages[player.id];
    // Added in 64 bits and capped, so that the sum cannot overflow.
    sum = int(std::min<int64_t>(int64_t(sum) + damage, INT_MAX));
    auto passed = GetPassedBonuses(boss, before);
    for (const auto& bonus : passed)
        boss.passings[bonus->Id] = {player.id, player.now};
    return passed;
}

// ---- shares

int GetDamage(const Player& player, const RaidBoss& boss) {
    return Zarodor::Extensions::GetOrDefault(boss.damages, player.id);
}

// Lists everyone but the player, unsorted.
std::vector<RankedPlayer> GetRaidShares(Player& player, const RaidBoss& boss) {
    const auto efforts = GetEfforts(player, boss);
    int64_t whole = 0;
    for (const auto& [userId, effort] : efforts)
        whole += effort;
    std::vector<RankedPlayer> shares;
    // Splits `othersDamage` by effort: 700 among efforts of 1 and 6 gives 100 and 600. Fractions
    // are cut off, so the sum may fall slightly short.
    for (const auto& [userId, effort] : efforts)
        shares.push_back({userId, int(double(boss.othersDamage) * double(effort) / double(whole))});
    for (const auto& [userId, damage] : boss.damages)
        if (userId != player.id)
            shares.push_back({userId, damage});
    return shares;
}

RaidBossInfo Describe(Player& player, const RaidBoss& boss) {
    RaidBossInfo info{.BossId = boss.id, .Number = boss.number, .Hp = boss.hp, .BeforeHp = boss.hp};
    // Without damage there is no rank. Equal damage shares the better one: behind a single 900,
    // two players with 500 are both second.
    if (const int damage = GetDamage(player, boss); damage > 0)
        info.Rank = 1 + int(std::ranges::count_if(GetRaidShares(player, boss),
                                                  [&](const RankedPlayer& other) { return other.points > damage; }));
    return info;
}

} // namespace LocalServer
