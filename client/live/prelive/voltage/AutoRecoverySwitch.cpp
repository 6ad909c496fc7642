#include "client/live/prelive/voltage/AutoRecoverySwitch.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/live/prelive/PreLiveTips.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::AutoRecoverySwitch)

namespace Zav {

void AutoRecoverySwitch::Awake() {
    _autoVoltageRecoveryTitle->SetText(ToText(DefinedGameTextType::AutoVoltageRecoveryTitle));
    AddSE(_autoRecoveryToggle->OnChanged()).Subscribe([] { PreLiveTips::ShowAutoRecoveryAsync(true).Forget(); });
    _autoRecoveryInfoButton->gameObject().SetActive(PreLiveTips::Exist());
    AddSE(_autoRecoveryInfoButton->OnClick()).Subscribe([] { PreLiveTips::ShowAutoRecoveryAsync().Forget(); });
}

void AutoRecoverySwitch::SetGreyOut(bool isGrey) {
    _toggleGreyOutImage->SetActive(isGrey);
    _autoRecoveryToggle->SetInteractable(!isGrey);
    if (isGrey)
        SetOnSilently(false);
}

} // namespace Zav
