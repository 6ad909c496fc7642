/*
 * Works out what items do for a card: the experience they give and the limit breaks they pay for.
 * GetUpgradeItemType sorts an item into a class and GetUpgradeEffect turns that class into an
 * amount. GetLimitBreakCost adds up table rows over a range of steps, and CountLimitBreaks calls
 * it with ever longer ranges to see how far a value reaches. Everything is computed from the
 * arguments and the tables, and no card is changed.
 */
#include "shared/player/CardGrowth.h"

#include "shared/masters/CardItemMasters.h"
#include "shared/masters/CardMaster.h"

namespace Shared {

UpgradeItemType GetUpgradeItemType(const StockMaster& item, const CardMaster& card) {
    using enum UpgradeItemType;
    // Rarity is checked first and settles the matter, so an item that has both a rarity and a
    // character is judged by its rarity alone.
    if (item.Rarity >= 1)
        return item.Rarity == card.RarityId ? SameRarity : NotMatched;
    if (item.BuffCharacterId >= 1)
        return card.Character()->IsAnyOf({&item.BuffCharacterId, 1}) ? SameCharacter : NotMatched;
    return Normal;
}

int GetUpgradeEffect(const StockMaster& item, const CardMaster& card, int buffMultiplier) {
    const auto type = GetUpgradeItemType(item, card);
    // NotMatched does not reject the item here: it gives the same plain amount as Normal.
    const bool isBuffed = type == UpgradeItemType::SameRarity || type == UpgradeItemType::SameCharacter;
    // Widened to 64 bits before the sum and the product, so that neither overflows an int; the
    // clamp then brings the result back into 0 to INT_MAX.
    const int64_t effect = (int64_t(item.Exp) + item.RecoveryAmount) * (isBuffed ? buffMultiplier : 1);
    return int(std::clamp<int64_t>(effect, 0, INT_MAX));
}

bool CanBreakLimitWith(const StockMaster& item, const CardMaster& card) {
    // Zero leaves a condition open. Unlike in GetUpgradeItemType, an item with both a rarity and a
    // character has to match both.
    return item.Category == StockCategory::LimitBreak && (item.Rarity == 0 || item.Rarity == card.RarityId) &&
           (item.BuffCharacterId == 0 || card.Character()->IsAnyOf({&item.BuffCharacterId, 1}));
}

// Both ends are included, and a range with `lastStep` below `firstStep` costs nothing. Rows whose
// stock is not in the tables are left out of the cost.
LimitBreakCost GetLimitBreakCost(const CardMaster& card, int firstStep, int lastStep) {
    LimitBreakCost cost;
    for (int step = firstStep; step <= lastStep; ++step)
        for (const auto& row : card.GetLimitBreakItemMasters(step))
            if (const auto stock = StockMaster::GetOrDefault(row->StockId)) {
                if (stock->Category == StockCategory::LimitBreak)
                    cost.CrystalValue += int64_t(row->Amount) * stock->Exp;
                else
                    cost.OtherStocks[stock->Id] += row->Amount;
            }
    return cost;
}

// With steps that cost 100 and 200, the running totals are 100 and 300: a value of 300 returns 2,
// 250 returns 1 and 50 returns 0.
int CountLimitBreaks(const CardMaster& card, int limitBreakCount, int64_t crystalValue) {
    int covered = 0;
    for (int steps = 1; limitBreakCount + steps <= card.MaxLimitBreakCount(); ++steps) {
        const int64_t cost = GetLimitBreakCost(card, limitBreakCount + 1, limitBreakCount + steps).CrystalValue;
        // An exact match ends the search at once, so later steps that add no crystal value are not
        // counted in. With costs 100 and 0, a value of 100 gives 1 step, but 150 gives 2.
        if (cost == crystalValue)
            return steps;
        if (cost < crystalValue)
            covered = steps;
    }
    return covered;
}

} // namespace Shared
