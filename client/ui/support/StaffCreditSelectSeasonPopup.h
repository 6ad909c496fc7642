#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/StaffCreditMaster.h"

namespace Zav {

/// The way to the credits: asks for a season, unless there is only one.
class StaffCreditSelectSeasonPopup : public ZavPopupContentBase {
  public:
    /// Returns whether the credits are being loaded. With `backTitle` their back button leads to the title.
    static Task<bool> ShowAsync(bool backTitle);

    MORE_FIELDS(ZavPopupContentBase, copied(_buttonBase))

  private:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is gone. Returns null when the player closed it.
    Task<StaffCreditSeasonMaster::Row> ChooseAsync(std::vector<StaffCreditSeasonMaster::Row> seasons);

    Ptr<Button> _buttonBase;
};

} // namespace Zav
