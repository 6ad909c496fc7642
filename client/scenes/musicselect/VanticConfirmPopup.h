#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/ChartMaster.h"

// The popups before a chart of the highest difficulty.
namespace Zav {

class CheckBox;
class ConsumeStockElement;

/// Recommends the lesson for the highest difficulty.
class VanticLessonConfirmPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup has closed. Returns true when the player wants the lesson.
    Task<bool> ConfirmAsync();
};

/// Offers to unlock a chart with an item, or to open the shop when the player has none.
class VanticUnlockConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. The choice is published by the two streams.
    Task<> ShowAsync(ChartMaster::Row unlockChart, RowOf<StockMaster> stockMaster, int consumeStockNum,
                     int currentStockNum);

    const Stream<Unit>& OnClickUnlock() const { return _doUnlockSubject; }
    const Stream<Unit>& OnClickToShop() const { return _toShopSubject; }

    MORE_FIELDS(ZavPopupContentBase, _detailText, _stockNotEnoughMessage, _useStock, _agreeCheckbox)

  private:
    Ptr<Label> _detailText, _stockNotEnoughMessage;
    Ptr<ConsumeStockElement> _useStock;
    Ptr<CheckBox> _agreeCheckbox;
    Subject<> _doUnlockSubject, _toShopSubject;
};

} // namespace Zav
