#pragma once
#include "client/live/prelive/voltage/AutoRecoverySwitch.h"
#include "client/ui/controls/SpinnerInput.h"

namespace Zav {

/// Lets the player choose the number of lives in a series, limited by the daily limit and the voltage. Updates
/// `AutoLoopLiveStatus` at once.
class AutoLoopSettingElement : public Component {
  public:
    void Initialize(int voltageUsePerLoop, bool isAutoRecoveryEnabled);
    void Show();
    void SetSpinnerMax(int voltageUsePerLoop);

    const Stream<int>& LoopCount() const { return _loopCount; }
    AutoRecoverySwitch& AutoRecovery() const { return *_autoRecovery; }
    /// Fires when the player confirms the choice, which needs at least one live.
    const Stream<>& OnApply() const { return _okButton->OnClick(); }

    FIELDS(_remainingCountDescription, _remainingCount, _maxCount, _loopCountTitle, _loopCountSpinner, _inputField,
           _autoRecovery, _okButton, _okButtonText)

  private:
    Ptr<Label> _remainingCountDescription, _remainingCount, _maxCount, _loopCountTitle, _okButtonText;
    Ptr<Zarodor::UI::Spinner> _loopCountSpinner;
    Ptr<InputField> _inputField;
    Ptr<AutoRecoverySwitch> _autoRecovery;
    Ptr<Button> _okButton;
    ReactiveProperty<int> _loopCount;
    int _voltageUsePerLoop = 0;
};

} // namespace Zav
