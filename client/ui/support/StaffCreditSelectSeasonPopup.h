#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/StaffCreditMaster.h"

namespace Zav {

/// Opens the credits. If there are several seasons, the player chooses one.
class StaffCreditSelectSeasonPopup : public ZavPopupContentBase {
  public:
    /// Returns whether the credits are being loaded. With `backTitle` their back button returns to the title.
    static Task<bool> ShowAsync(bool backTitle);

    MORE_FIELDS(ZavPopupContentBase, copied(_buttonBase))

  private:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. Returns null when the player made no choice.
    Task<StaffCreditSeasonMaster::Row> ChooseAsync(std::vector<StaffCreditSeasonMaster::Row> seasons);

    Ptr<Button> _buttonBase;
};

} // namespace Zav
