#pragma once
#include "client/live/prelive/LiveStartButtonView.h"
#include "client/live/prelive/voltage/VoltageMultiplierSelectView.h"

namespace Zav {

/// Determines how much voltage the next live spends, from the player's choice and the available voltage. Its button
/// opens the window with that choice, and it updates the start button.
class VoltageMultiplierSelectButtonView : public Component {
  public:
    // Call one of these once.
    void Initialize(VoltageRules rules);
    void InitializeNonVoltageConsumptionLive();

    /// The voltage per live. Without any voltage it is the requested amount, so that the start offers to restore some.
    const ReactiveProperty<int>& UseCount() const { return _useCount; }
    /// The voltage per live that the player has chosen.
    int Request() const { return _rules.IsLesson ? 0 : _selectView->Request(); }
    void UpdateView();
    /// While it is on, `UpdateView` does nothing, so `UseCount` does not follow voltage that comes back.
    void KeepUseCount(bool isOn) { _isKept = isOn; }
    /// Sets `UseCount` to 0 until the next update.
    void Rehearse() { _useCount.SetValue(0); }

    /// Whether the player's recovery items cover the requested voltage. If not, automatic recovery is switched off, on
    /// the server too.
    Task<bool> CheckEnableAutoRecovery(bool showPopup);
    /// Publishes the result of each check.
    const Stream<bool>& OnAutoRecoveryChecked() const { return _onAutoRecoveryChecked; }
    AutoRecoverySwitch& AutoRecovery() const { return _selectView->AutoRecovery(); }
    const Stream<>& OnRecovery() const { return _selectView->OnRecovery(); }

    void SetAutoLoopStartImage(bool isOn) { _startButtonView->SetAutoLoopStartImage(isOn); }
    void HideSelectView() { _selectView->gameObject().SetActive(false); }
    void Disable();
    void Enable() { _button->SetInteractable(!_rules.IsLesson); }

    FIELDS(_button, _countText, _selectView, link(_startButtonView))

  private:
    Task<> HandleSliderChangeAsync();

    Ptr<Button> _button;
    Ptr<Label> _countText;
    Ptr<VoltageMultiplierSelectView> _selectView;
    Ptr<LiveStartButtonView> _startButtonView;
    ReactiveProperty<int> _useCount;
    Subject<bool> _onAutoRecoveryChecked;
    VoltageRules _rules;
    bool _isNonVoltageConsumptionLive = false, _isKept = false;
};

} // namespace Zav
