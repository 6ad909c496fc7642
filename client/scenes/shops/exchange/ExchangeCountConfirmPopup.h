#pragma once
#include "client/scenes/shops/exchange/ExchangePopupBase.h"

namespace Zav {

/// Asks for confirmation before an exchange.
class ExchangeCountConfirmPopup : public ExchangePopupBase {
  public:
    using ExchangePopupBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(ExchangeItemMaster::Row master, int exchangeCount);
    /// Fires when the player confirms.
    const Stream<Unit>& OnDecide() const { return _decideSubject; }

    MORE_FIELDS(ExchangePopupBase, _exchangeNum, _stockCount, _beforeStockCount, _afterStockCount)

  private:
    Ptr<Label> _exchangeNum;
    Ptr<GameObject> _stockCount;
    Ptr<Label> _beforeStockCount, _afterStockCount;
    Subject<> _decideSubject;
};

} // namespace Zav
