/*
 * Finds the current shift and the club for a tier, checks cards for a deck and turns raw battle
 * results into audience and rewards.
 */
#include "shared/events/RaveRules.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/Term.h"

namespace Shared {
namespace {

constexpr int FlyerRate = 2;

} // namespace

EventRaveShiftMaster::Row FindRaveShift(DateTime now) {
    // Cuts off the fraction of the second, so that 11:59:59.5 still falls in a shift that ends at
    // 11:59:59.
    const DateTime second = now - TimeSpan(now.Ticks() % TimeSpan::TicksPerSecond);
    return EventRaveShiftMaster::FirstOrDefault([=](auto& shift) { return IsValidTerm(*shift, second); });
}

EventRaveClubMaster::Row FindHighestRaveClub(RAVEClubTierType tier) {
    EventRaveClubMaster::Row highest;
    // Later rows replace earlier ones, so the order of the table decides and not the tier itself.
    for (const auto& club : EventRaveClubMaster::GetList())
        if (club->TierType <= tier)
            highest = club;
    return highest;
}

bool CanUseInRaveDeck(std::span<const int> cardIds, int slot, int cardId) {
    const auto characterOf = [](const CardMaster& row) { return row.Character()->CharacterId(); };
    const auto card = CardMaster::GetOrDefault(cardId);
    for (int other = 0; card && other < std::ssize(cardIds); ++other) {
        const auto used = other == slot ? nullptr : CardMaster::GetOrDefault(cardIds[size_t(other)]);
        // Integer division gives the party of a slot. The slot being filled is skipped above, so
        // its present card never blocks its replacement.
        const bool isSameParty = other / EventRaveData::PartyDeckCount == slot / EventRaveData::PartyDeckCount;
        if (used && (used->Id == card->Id || (isSameParty && characterOf(*used) == characterOf(*card))))
            return false;
    }
    return card != nullptr;
}

std::array<int, 4> GetRaveAudience(const EventRaveAudience& audience, const EventRaveClubMaster& club, bool hasFlyer) {
    std::array parts{audience.BaseScore, audience.VictoryOrDefeatScore, audience.MatchingScore,
                     audience.JudgementScore};
    // Each part is rounded down by itself, after doubling: 101 at a rate of 1.5 gives 303 with a
    // flyer. The 64-bit product keeps the doubling from overflowing.
    for (int& part : parts)
        part = Truncate(std::floor(club.ToRewardRate() * float(int64_t(part) * (hasFlyer ? FlyerRate : 1))));
    return parts;
}

int GetRaveRewardAmount(int amount, const EventRaveClubMaster& club, bool hasFlyer) {
    // Here rounding comes before doubling, so 101 at 1.5 gives 151 and then 302.
    return Truncate(std::floor(float(amount) * club.ToRewardRate())) * (hasFlyer ? FlyerRate : 1);
}

} // namespace Shared
