#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockElements.h"
#include "engine/ui/controls/InputField.h"
#include "framework/ui/Spinner.h"
#include "shared/events/EventSlot.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Extends a slot event's bonus time for items. Each step costs more, and earns more event points.
class SlotBonusExtendPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(EventMaster::Row event);

    /// Each bonus time that was bought. Also publishes after the popup has closed.
    const Stream<SlotBonusTime>& OnExtend() const { return *_onExtend; }

    /// Returns nothing after a failure, which the player has seen.
    static Task<std::optional<SlotBonusTime>> RequestExtendAsync(EventMaster::Row event, int extendCount);

    MORE_FIELDS(ZavPopupContentBase, _spinner, _inputField, _currentExtendCount, _eventPointRate, _extendEndDate,
                _consumeElementBase)

  private:
    using Extended = std::shared_ptr<Subject<SlotBonusTime>>;

    static Task<> ConfirmAsync(EventMaster::Row event, int steps, int extendedCount, Extended onExtend);
    void AddCostLines();
    void Render(ButtonElement& extend);

    Ptr<Zarodor::UI::Spinner> _spinner; ///< the number of steps
    Ptr<InputField> _inputField;
    Ptr<Label> _currentExtendCount, _eventPointRate, _extendEndDate;
    Ptr<ConsumeStockElement> _consumeElementBase; ///< is copied for each kind of item

    EventMaster::Row _event;
    int _extendedCount = 0;
    std::vector<Ptr<ConsumeStockElement>> _stockElements;
    Extended _onExtend = std::make_shared<Subject<SlotBonusTime>>();
};

/// Offers the extension of a bonus time that has just ended, once for each. Completes when the player has decided.
Task<> ConfirmBonusTimeExtendAndExecuteAsync(EventMaster::Row event);

} // namespace Zav
