#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockElements.h"
#include "engine/ui/controls/Toggle.h"

namespace Shared {
struct ExchangeItemMaster;
struct MusicCellExchangeMaster;
} // namespace Shared

namespace Zav {

/// Base of popups before something valuable is spent: OK is only enabled when the player has ticked a box.
class AgreedConsumptionPopup : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _message, _okToggle, many(1, _requiredStocks))

  protected:
    using Price = std::vector<std::pair<int, int>>; ///< stock ids and amounts

    /// Returns whether the player pressed OK.
    Task<bool> ConfirmAsync(std::string message, Price price);

  private:
    Ptr<Label> _message;
    Ptr<Toggle> _okToggle;
    std::vector<Ptr<ConsumeStockElement>> _requiredStocks;
};

/// Asks for confirmation before diamonds are spent.
class ConsumeRareStockConfirmPopup : public AgreedConsumptionPopup {
  public:
    // These return null for a price without diamonds, which requires no confirmation.
    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateOrDefaultAsync(StockMaster::Row master);

    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateOrDefaultAsync(RowOf<ExchangeItemMaster> master);
    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateOrDefaultAsync(RowOf<MusicCellExchangeMaster> master);

    // These return whether the player pressed OK.
    Task<bool> ShowAndConfirmAsync(StockMaster::Row master, int consumeNum);
    Task<bool> ShowAndConfirmAsync(RowOf<ExchangeItemMaster> master, int exchangeCount);
    Task<bool> ShowAndConfirmAsync(RowOf<MusicCellExchangeMaster> master);

  private:
    static Task<Ptr<ConsumeRareStockConfirmPopup>> TryCreateAsync(Price price);
    Task<bool> ConfirmPriceAsync(Price price, int count);
};

} // namespace Zav
