#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Shows on the start button what a live will cost and earn. `useCount` is the voltage of one live.
class LiveStartButtonView : public Component {
  public:
    void SetNormal(int useCount, int requestUseCount, bool isShortage, bool isAutoRecoveryEnabled);
    /// Shows the total voltage of all lives in the series.
    void SetAutoLoop(int useCount, int requestUseCount, bool isShortage);
    void SetBattle(int useCount, bool isShortage);
    /// For a live that requires voltage.
    void SetRequireVoltage(int useCount, int requestUseCount, bool isShortage);
    void SetLesson() { _startOnlyImage->SetActive(true); }
    void SetStockOnly() { _startOnlyImage->SetActive(true); }

    void SetAutoLoopStartImage(bool isOn) { _autoLoopStartImage->SetActive(isOn); }
    /// Covers the button with a notice that blocks touches.
    void SetVoltageRequired(bool isOn) { _requireUserVoltagePanel->SetActive(isOn); }

    FIELDS(_icon, _autoLoopIcon, _voltageCountText, _voltageShotageCountText, _voltageMultiplierText,
           _autoLoopStartImage, _startOnlyImage, _rehearsalImage, _requireUserVoltagePanel)

  private:
    void ShowCost(bool isAutoLoop, const std::string& count, bool isShortage, const std::string& reward);

    Ptr<GameObject> _icon, _autoLoopIcon;
    Ptr<Label> _voltageCountText, _voltageShotageCountText, _voltageMultiplierText;
    // Each of these replaces the button's normal content.
    Ptr<GameObject> _autoLoopStartImage, _startOnlyImage, _rehearsalImage, _requireUserVoltagePanel;
};

} // namespace Zav
