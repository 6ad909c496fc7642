#pragma once
#include "client/scenes/shops/exchange/ExchangePopupBase.h"

namespace Zav {

/// Shows the reward of an exchange.
class ExchangeResultPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. `heldBefore` is the player's previous number of a stock, if that has changed.
    Task<> ShowAsync(std::string title, std::string message, ExchangeItemMaster::Row master, Reward reward,
                     std::optional<int> heldBefore = {});

    MORE_FIELDS(ZavPopupContentBase, _subView, _message, _stockCount, _itemNameAndNum, _beforeStockCount,
                _afterStockCount)

  private:
    Ptr<ExchangeItemSubView> _subView;
    Ptr<GameObject> _stockCount;
    Ptr<Label> _message, _itemNameAndNum, _beforeStockCount, _afterStockCount;
};

} // namespace Zav
