#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/masters/MasterBase.h"

// The effects of items on cards. Client and server use the same rules, so that a preview equals its result.

namespace Shared {

struct CardMaster;
struct StockMaster;

/// How an experience item suits a card.
ENUM(UpgradeItemType, SameRarity, SameCharacter, Normal, NotMatched)

UpgradeItemType GetUpgradeItemType(const StockMaster& item, const CardMaster& card);
/// The experience that one item gives. An item made for the card's rarity or character gives `buffMultiplier` times as
/// much.
int GetUpgradeEffect(const StockMaster& item, const CardMaster& card, int buffMultiplier);

/// Whether the card can use this item for a limit break.
bool CanBreakLimitWith(const StockMaster& item, const CardMaster& card);

/// The cost of the limit breaks from `firstStep` to `lastStep`. The first limit break of a card is step 1.
struct LimitBreakCost {
    int64_t CrystalValue = 0;         ///< the `Exp` that limit-break items have to add up to
    OrderedMap<int, int> OtherStocks; ///< amounts by stock
};
LimitBreakCost GetLimitBreakCost(const CardMaster& card, int firstStep, int lastStep);
/// The number of further limit breaks that items of this total value pay for: those that they cover exactly, or else
/// all that they cover.
int CountLimitBreaks(const CardMaster& card, int limitBreakCount, int64_t crystalValue);

} // namespace Shared
