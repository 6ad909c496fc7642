#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockElements.h"
#include "engine/ui/controls/Toggle.h"

namespace Shared {
struct ExchangeItemMaster;
struct MusicCellExchangeMaster;
} // namespace Shared

namespace Zav {

/// Asks again before diamonds are spent; the player confirms by ticking a box.
class ConsumeRareStockConfirmPopup : public ZavPopupContentBase {
  public:
    // Each returns null for a price without diamonds, which is paid without this question.
    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateOrDefaultAsync(StockMaster::Row master);

    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateOrDefaultAsync(RowOf<ExchangeItemMaster> master);
    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateOrDefaultAsync(RowOf<MusicCellExchangeMaster> master);

    // Each returns whether the player pressed OK.
    Task<bool> ShowAndConfirmAsync(StockMaster::Row master, int consumeNum);
    Task<bool> ShowAndConfirmAsync(RowOf<ExchangeItemMaster> master, int exchangeCount);
    Task<bool> ShowAndConfirmAsync(RowOf<MusicCellExchangeMaster> master);

    MORE_FIELDS(ZavPopupContentBase, _message, _okToggle, many(1, _requiredStocks))

  private:
    using Price = std::vector<std::pair<int, int>>; ///< stock ids and amounts

    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateAsync(Price price);
    Task<bool> ConfirmAsync(Price price, int count);

    Ptr<Label> _message;
    Ptr<Toggle> _okToggle;
    std::vector<Ptr<ConsumeStockElement>> _requiredStocks;
};

} // namespace Zav
