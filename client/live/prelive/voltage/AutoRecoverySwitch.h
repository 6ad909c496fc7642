#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// A switch for spending recovery items automatically when voltage runs out.
class AutoRecoverySwitch : public Component {
  public:
    bool IsOn() const { return _autoRecoveryToggle->IsOn(); }
    /// Publishes the player's changes.
    const Stream<bool>& OnAutoRecoveryToggleChanged() const { return _autoRecoveryToggle->OnChanged(); }
    void SetAutoRecoveryToggleWithoutNotify(bool isOn) { _autoRecoveryToggle->SetOnSilently(isOn); }
    /// A greyed-out switch is off and cannot be changed.
    void SetAutoRecoveryToggleGreyOut(bool isGrey);

    void Awake() override;

    FIELDS(_autoVoltageRecoveryTitle, _autoRecoveryToggle, _toggleGreyOutImage, _autoRecoveryInfoButton)

  private:
    Ptr<Label> _autoVoltageRecoveryTitle;
    Ptr<Toggle> _autoRecoveryToggle;
    Ptr<GameObject> _toggleGreyOutImage;
    Ptr<Button> _autoRecoveryInfoButton;
};

} // namespace Zav
