#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockElements.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Asks again before diamonds are spent; the player confirms by ticking a box.
class ConsumeRareStockConfirmPopup : public ZavPopupContentBase {
  public:
    /// None for a stock that is spent without this question.
    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateOrDefaultAsync(StockMaster::Row master);

    Task<bool> ShowAndConfirmAsync(StockMaster::Row master, int consumeNum);

    MORE_FIELDS(ZavPopupContentBase, _message, _okToggle, many(1, _requiredStocks))

  private:
    Ptr<Label> _message;
    Ptr<Toggle> _okToggle;
    std::vector<Ptr<ConsumeStockElement>> _requiredStocks;
};

} // namespace Zav
