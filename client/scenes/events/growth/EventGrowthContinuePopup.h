#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class EventGrowthMemberDeckEditCell;

/// The running run: the player goes on with it, or gives it up.
class EventGrowthContinuePopup : public ZavPopupContentBase {
  public:
    NESTED_ENUM(ReturnCode, Cancel, Continue, Reset)

    using ZavPopupContentBase::ShowAsync;
    /// Returns what the player wants, once the popup is closed.
    Task<ReturnCode> ShowAsync(EventMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, many(4, _cells), _resetButton)

  private:
    Task<> ConfirmResetAsync(std::shared_ptr<ReturnCode> answer);

    std::vector<Ptr<EventGrowthMemberDeckEditCell>> _cells; ///< by member
    Ptr<Button> _resetButton;
};

} // namespace Zav
