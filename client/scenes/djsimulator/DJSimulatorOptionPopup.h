#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// The settings of the DJ simulator: its own volumes, and where cut-ins appear.
class DJSimulatorOptionPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is hidden.
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _isShowCutinTopMost)

  private:
    Ptr<Toggle> _isShowCutinTopMost;
};

} // namespace Zav
