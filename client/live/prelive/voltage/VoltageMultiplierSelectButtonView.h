#pragma once
#include "client/live/prelive/LiveStartButtonView.h"
#include "client/live/prelive/voltage/VoltageMultiplierSelectView.h"

namespace Zav {

enum class SinglePlayType;

/// Decides how much voltage the next live spends, from what the player asks for and has. Its button opens the window
/// with that choice, and it keeps the start button in step.
class VoltageMultiplierSelectButtonView : public Component {
  public:
    // One of these, once.
    void Initialize(bool isLesson, bool isBattle, bool isDJSimulator, bool isGrowth, SinglePlayType playType,
                    bool isAutoRecoveryEnabled);
    void InitializeNonVoltageConsumptionLive();

    /// For one live. Without any voltage it is what the player asks for, so that the start offers to restore some.
    const ReactiveProperty<int>& UseCount() const { return _useCount; }
    void UpdateView();

    /// Whether the items that the player has can make up what a live asks for. If not, the automatic recovery is
    /// switched off, on the server too.
    Task<bool> CheckEnableAutoRecovery(bool showPopup);
    /// Publishes the result of each check.
    const Stream<bool>& OnAutoRecoveryChecked() const { return _onAutoRecoveryChecked; }
    AutoRecoverySwitch& AutoRecovery() const { return _selectView->AutoRecovery(); }
    const Stream<>& OnRecovery() const { return _selectView->OnRecovery(); }

    void SetAutoLoopStartImage(bool isOn) { _startButtonView->SetAutoLoopStartImage(isOn); }
    void HideSelectView() { _selectView->gameObject().SetActive(false); }
    void Disable();

    FIELDS(_button, _countText, _selectView, link(_startButtonView))

  private:
    void ToggleSelectView();
    Task<> HandleSliderChangeAsync();

    Ptr<Button> _button;
    Ptr<Label> _countText;
    Ptr<VoltageMultiplierSelectView> _selectView;
    Ptr<LiveStartButtonView> _startButtonView;
    ReactiveProperty<int> _useCount;
    Subject<bool> _onAutoRecoveryChecked;
    bool _isLesson = false, _isBattle = false, _isRequireVoltage = false, _isNonVoltageConsumptionLive = false;
};

} // namespace Zav
