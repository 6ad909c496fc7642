/*
 * Wires a toggle and an info button to the tips about automatic recovery. The component neither
 * saves the setting nor sends it; other code reads the toggle, listens to its changes and decides
 * when to grey it out.
 */
#include "client/live/prelive/voltage/AutoRecoverySwitch.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/live/prelive/PreLiveTips.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::AutoRecoverySwitch)

namespace Zav {

void AutoRecoverySwitch::Awake() {
    _autoVoltageRecoveryTitle->SetText(ToText(DefinedGameTextType::AutoVoltageRecoveryTitle));
    AddSE(_autoRecoveryToggle->OnChanged()).Subscribe([] { PreLiveTips::ShowAutoRecoveryTipsAsync(true).Forget(); });
    _autoRecoveryInfoButton->gameObject().SetActive(PreLiveTips::Exist());
    AddSE(_autoRecoveryInfoButton->OnClick()).Subscribe([] { PreLiveTips::ShowAutoRecoveryTipsAsync().Forget(); });
}

void AutoRecoverySwitch::SetAutoRecoveryToggleGreyOut(bool isGrey) {
    _toggleGreyOutImage->SetActive(isGrey);
    _autoRecoveryToggle->SetInteractable(!isGrey);
    // Silent, so that greying out does not count as a player's change and open the tips. Removing
    // the grey later leaves the toggle off.
    if (isGrey)
        SetAutoRecoveryToggleWithoutNotify(false);
}

} // namespace Zav
