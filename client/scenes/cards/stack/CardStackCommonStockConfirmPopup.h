#pragma once
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"

namespace Zav {

/// Asks before a stock is spent in place of a spare copy.
class CardStackCommonStockConfirmPopup : public AgreedConsumptionPopup {
  public:
    /// Returns whether the player pressed OK.
    Task<bool> ShowAndConfirmAsync(std::string message, int commonStockId, int commonStockAmount) {
        return ConfirmAsync(std::move(message), {{commonStockId, commonStockAmount}});
    }
};

} // namespace Zav
