#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Asks whether the whole hand may be exchanged for voltage. Without enough voltage it offers to restore some.
class EventGrowthResetHandsPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup has closed. `leftCount` is how often the hand can still be exchanged.
    Task<bool> ShowAsync(int leftCount);

    MORE_FIELDS(ZavPopupContentBase, _currentVoltageText, _afterVoltageText, _voltageValueLackColor, _confirmationText,
                _leftCount, _leftCountParentObj)

  private:
    bool CanPay() const;
    void Render();
    Task<> RestoreVoltageAsync();

    Ptr<Label> _currentVoltageText, _afterVoltageText;
    Color _voltageValueLackColor;
    Ptr<Label> _confirmationText, _leftCount;
    Ptr<GameObject> _leftCountParentObj;
    Ptr<ButtonElement> _decide;
    bool _isRestoring = false;
};

} // namespace Zav
