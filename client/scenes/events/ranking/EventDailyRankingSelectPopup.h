#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/InputField.h"
#include "shared/masters/EventMaster.h"

namespace Zarodor::UI {
class Spinner;
}

namespace Zav {

/// Asks for the day whose rankings are to be shown.
class EventDailyRankingSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Offers the days from 1. Completes when the popup is open.
    Task<> ShowAsync(EventMaster::Row eventMaster, int activeDayCount, int defaultDay);
    /// Publishes the chosen day once.
    const Stream<int>& OnSelect() const { return _onSelect; }

    MORE_FIELDS(ZavPopupContentBase, _spinner, _textDayInfo, _inputField)

  private:
    Ptr<Zarodor::UI::Spinner> _spinner;
    Ptr<Label> _textDayInfo;
    Ptr<InputField> _inputField;
    Subject<int> _onSelect;
};

} // namespace Zav
