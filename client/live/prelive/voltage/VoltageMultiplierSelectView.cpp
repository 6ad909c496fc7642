/*
 * Sets up the window with the voltage slider and derives its captions from the requested and the
 * available voltage. In a battle one multiple is free, so the slider holds one less than the
 * stored multiplier, and loading, saving and display each allow for that. A slider move is saved
 * here, but the captions change only when `UpdateView` is called.
 */
#include "client/live/prelive/voltage/VoltageMultiplierSelectView.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/prelive/voltage/VoltageSaveData.h"

COMPONENT(Zav::VoltageMultiplierSelectView)

namespace Zav {

void VoltageMultiplierSelectView::Initialize(const VoltageRules& rules) {
    const int free = rules.IsBattle ? 1 : 0;
    const bool isDJSimulator = rules.IsDJSimulator;
    _isBattle = rules.IsBattle;
    _normalTitle->SetActive(!_isBattle);
    _battlelTitle->SetActive(_isBattle);
    AddSE(_voltageRecoveryButton->OnClick());

    // In a battle the slider ends at 4, which with the free multiple makes 5.
    _voltageSlider->Initialize(VoltageMultiplierSaveData::MaxMultiplier - free);
    const int multiplier = VoltageMultiplierSaveData::Load().GetMultiplier(isDJSimulator);
    // A stored 3 becomes 2 in a battle. A stored 0, chosen outside battles, would become -1 and is
    // held at 0. Setting it silently keeps the stored value until the player moves the slider.
    Slider().SetValueSilently(float(std::max(0, multiplier - free)));
    AddSE(Slider().OnChanged(), OutgameSE::Select).Subscribe([=, this] {
        VoltageMultiplierSaveData::Load().SaveMultiplier(isDJSimulator, Request() + free);
    });

    _autoRecovery->gameObject().SetActive(!isDJSimulator);
    // The hidden toggle must be off, or recovery items would count as available voltage.
    if (isDJSimulator)
        _autoRecovery->SetAutoRecoveryToggleWithoutNotify(false);
}

void VoltageMultiplierSelectView::UpdateView() {
    const int requested = Request(), current = GetVoltage(_autoRecovery->IsOn());
    // With 3 requested and 2 available, a battle uses 2 and reaches a multiplier of 3.
    const int used = std::min(requested, current), multiplier = _isBattle ? used + 1 : used;
    const bool isShort = current < requested;
    SetInt(*_multiplierCountText, used);
    if (_isBattle)
        _multiplierCountText->SetText(Format("+{0}", used));
    _multiplierCountText->SetColor(isShort ? _shortageColor : _normalColor);

    _multiplierNormalObject->SetActive(!isShort && multiplier > 0);
    _multiplierNormalText->SetActive(!isShort && multiplier > 1);
    _noMultiplierNormalObject->SetActive(!isShort && multiplier == 1);
    _multiplierWarningText->SetActive(isShort);
    const bool isRehearsal = !_isBattle && requested == 0;
    _multiplierRehearsalText->SetActive(isRehearsal);
    _multiplierEffectObject->SetActive(!isRehearsal);
    // If nothing can be spent, the requested amount is shown: 3 requested with 0 available shows
    // 3.
    SetInt(*_multiplierEffectmMultiplierText, multiplier == 0 ? requested : multiplier);
}

} // namespace Zav
