#pragma once
#include "client/Namespace.h"
#include "shared/masters/ExchangeMaster.h"

namespace Shared {
struct CardMaster;
}

namespace Zav {

/// An offer of an exchange shop, with the number of times that the player has taken it. In a shop for voting, an offer
/// is a candidate and that number is the player's votes.
class ExchangeItemModel {
  public:
    ExchangeItemModel(ExchangeItemMaster::Row master, int exchangedCount);

    const ExchangeItemMaster::Row Master;
    /// The label of the tab on which it is listed.
    const std::string Category;
    int ExchangedCount = 0;

    /// How often it can still be taken: 0 or less when it is sold out, `INT_MAX` without a limit.
    int RemainingCount() const;
    void UpdateCount(int exchangedCount) { ExchangedCount += exchangedCount; }
    /// Whether it is not sold out and the player can pay for one.
    bool CanExchange() const;
    /// How many the player can take at once.
    int GetMaxExchangeableCount() const;
    /// The card that the player must own before the offer is unlocked, unless it is owned.
    RowOf<CardMaster> GetConditionCard() const;
};

/// Shared by a shop and its list.
using ExchangeItemPtr = std::shared_ptr<ExchangeItemModel>;

} // namespace Zav
