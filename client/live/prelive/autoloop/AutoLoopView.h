#pragma once
#include "client/live/prelive/autoloop/AutoLoopSettingElement.h"
#include "client/live/prelive/autoloop/LoopLimitElement.h"
#include "client/ui/controls/RichToggle.h"

namespace Zav {

/// The window for automatic repeat. Opening it switches a series on, and cancelling it off again.
class AutoLoopView : public Component {
  public:
    void Initialize(int voltageUsePerLoop, bool isAutoRecoveryEnabled);
    /// Opens the window on the settings tab or the daily-limit tab.
    void Show(int voltageUsePerLoop, bool isSettingTab);
    /// Switches the series off, and keeps the chosen number of lives for the next time.
    void DisableAutoLoop();
    void Hide() { gameObject().SetActive(false); }

    void SetSpinnerMax(int voltageUsePerLoop) { _autoLoopSettingElement->SetSpinnerMax(voltageUsePerLoop); }
    AutoRecoverySwitch& AutoRecovery() const { return _autoLoopSettingElement->AutoRecovery(); }
    const Stream<int>& OnChangeAutoLoopCount() const { return _autoLoopSettingElement->LoopCount(); }
    const Stream<bool>& IsAutoLoopEnabled() const { return _isAutoLoopEnabled; }

    FIELDS(_autoLoopInfoButton, _autoLoopSettingElement, _loopLimitElement, _cancelButton, _autoLoopSettingToggle,
           _loopLimitToggle)

  private:
    void ShowTab(bool isSettingTab);

    Ptr<Button> _autoLoopInfoButton, _cancelButton;
    Ptr<AutoLoopSettingElement> _autoLoopSettingElement;
    Ptr<LoopLimitElement> _loopLimitElement;
    Ptr<RichToggle> _autoLoopSettingToggle, _loopLimitToggle;
    ReactiveProperty<bool> _isAutoLoopEnabled;
};

} // namespace Zav
