#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/events/poker/TrumpCard.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Offers to throw the hand away for one voltage. It is called "card reset".
class EventPokerFoldPopup : public ZavPopupContentBase {
  public:
    using Cards = std::vector<Ptr<TrumpCard>>;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. The new hand replaces the one in `data` and is dealt to `cards`; then `onFold`
    /// is called.
    Task<> ShowAsync(EventMaster::Row master, Cards cards, std::shared_ptr<EventPokerData> data,
                     std::function<void()> onFold = nullptr);

    /// Turns the old hand down and the new one up.
    static Task<> FoldAnimationAsync(EventPokerFoldResponse response, Cards cards);

    MORE_FIELDS(ZavPopupContentBase, _currentVoltageText, _afterVoltageText, _voltageValueLackColor, _confirmationText,
                _pointText)

  private:
    static Task<> FoldAsync(EventMaster::Row master, Cards cards, std::shared_ptr<EventPokerData> data,
                            std::function<void()> onFold);

    Ptr<Label> _currentVoltageText, _afterVoltageText;
    Color _voltageValueLackColor;
    Ptr<Label> _confirmationText, _pointText;
};

} // namespace Zav
