#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockElements.h"
#include "framework/ui/Spinner.h"

namespace Zav {

struct ConsumeStockPopupModel {
    std::string Text;
    Shared::StockMaster::Row StockMaster;
    int ConsumeNum = 0; ///< for one use
    std::string Title = ToText(DefinedGameTextType::Confirm);
    std::string AttentionText = {};
    int MaxConsumeNum = 0; ///< with one, the player chooses among the multiples up to it
};

/// Asks whether a stock shall be spent.
class ConsumeStockPopup : public ZavPopupContentBase {
  public:
    /// Returns whether the player pays a fixed price. With too few, a shortage popup is shown instead.
    static Task<bool> ConfirmAsync(ConsumeStockPopupModel model, int held, bool isMultiLiveNow = false);

    using ZavPopupContentBase::ShowAsync;
    /// Whether the player agreed, and to how many. Completes when the popup is gone.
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

/// Tells that there is too little of a stock.
struct ShortageStockPopup {
    /// Whether the player went to get more, for which there is no way yet.
    static Task<bool> ShowAsync(StockMaster::Row stockMaster, int requiredNum, bool isMultiLiveNow = false);
};

} // namespace Zav
