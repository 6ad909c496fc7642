#pragma once
#include "client/Namespace.h"
#include "shared/masters/ExchangeMaster.h"

namespace Shared {
struct CardMaster;
}

namespace Zav {

/// An offer of an exchange shop, with the player's number of exchanges. In a vote, an offer is a candidate, and the
/// number is that of the player's votes.
class ExchangeItemModel {
  public:
    ExchangeItemModel(ExchangeItemMaster::Row master, int exchangedCount);

    const ExchangeItemMaster::Row Master;
    /// The tab on which it is listed.
    const std::string Category;
    int ExchangedCount = 0;

    /// How often the player can still exchange it: 0 or less when it is sold out, `INT_MAX` without a limit.
    int RemainingCount() const;
    void UpdateCount(int exchangedCount) { ExchangedCount += exchangedCount; }
    /// Whether it is not sold out and the player can pay for it at least once.
    bool CanExchange() const;
    /// The maximum number for one exchange.
    int GetMaxExchangeableCount() const;
    /// The card that the player must own before the offer is unlocked; null if it is owned.
    RowOf<CardMaster> GetConditionCard() const;
};

/// Shared by a shop and its list.
using ExchangeItemPtr = std::shared_ptr<ExchangeItemModel>;

} // namespace Zav
