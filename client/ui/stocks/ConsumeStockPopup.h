#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockElements.h"
#include "framework/ui/Spinner.h"

namespace Zav {

struct ConsumeStockPopupModel {
    std::string Text;
    Shared::StockMaster::Row StockMaster;
    int ConsumeNum = 0; ///< for a single use
    std::string Title = ToText(DefinedGameTextType::Confirm);
    std::string AttentionText = {};
    int MaxConsumeNum = 0; ///< if set, the player selects one of the multiples up to it
};

/// Asks for confirmation before a stock is spent.
class ConsumeStockPopup : public ZavPopupContentBase {
  public:
    /// Returns whether the player agrees to a fixed price. If they cannot pay it, a shortage popup is shown instead.
    static Task<bool> ConfirmAsync(ConsumeStockPopupModel model, int held);

    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player agreed, and the amount. Completes when the popup is closed.
    Task<std::pair<bool, int>> ShowAsync(ConsumeStockPopupModel model,
                                         GameText cancelButtonText = DefinedGameTextType::Cancel,
                                         GameText okButtonText = "OK");

    MORE_FIELDS(ZavPopupContentBase, _textDescription, _spinner, _consumeStockElement)

  private:
    void OfferMultiples(const ConsumeStockPopupModel& model);

    Ptr<TextWithAttentionElement> _textDescription;
    Ptr<Zarodor::UI::Spinner> _spinner;
    Ptr<ConsumeStockElement> _consumeStockElement;
    int _amount = 0;
};

/// Informs the player that they have too little of a stock.
struct ShortageStockPopup {
    /// Completes when the popup is closed.
    static Task<> ShowAsync(StockMaster::Row stockMaster, int requiredNum);
};

} // namespace Zav
