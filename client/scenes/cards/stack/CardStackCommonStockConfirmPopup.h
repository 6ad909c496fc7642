#pragma once
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"

namespace Zav {

/// Asks for confirmation before an item is spent in place of a duplicate card.
class CardStackCommonStockConfirmPopup : public AgreedConsumptionPopup {
  public:
    /// Returns whether the player pressed OK.
    Task<bool> ShowAndConfirmAsync(std::string message, int commonStockId, int commonStockAmount) {
        return ConfirmAsync(std::move(message), {{commonStockId, commonStockAmount}});
    }
};

} // namespace Zav
