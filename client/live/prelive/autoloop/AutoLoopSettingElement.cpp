/*
 * Lets the player choose how many lives to repeat, and keeps that number within the daily limit
 * and the available voltage. SetSpinnerMax does the calculation, from the saved limit, the
 * recovery switch and the last price. The result goes to the shared AutoLoopLiveStatus as well as
 * to the spinner.
 */
#include "client/live/prelive/autoloop/AutoLoopSettingElement.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/prelive/autoloop/AutoLoopLimitSaveData.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::AutoLoopSettingElement)

namespace Zav {

void AutoLoopSettingElement::Initialize(int voltageUsePerLoop, bool isAutoRecoveryEnabled) {
    _remainingCountDescription->SetText(ToText(DefinedGameTextType::RemainingCountDescription));
    _loopCountTitle->SetText(ToText(DefinedGameTextType::LoopCount));
    _okButtonText->SetText(ToText(DefinedGameTextType::Apply));
    AddSE(_okButton->OnClick());

    AddSE(*_loopCountSpinner);
    _loopCountSpinner->SetFormat(ToText(DefinedGameTextType::GachaStepLoopCountReplaceFormat));
    BindSpinnerInput(_loopCountSpinner, _inputField, 1);
    _loopCountSpinner->OnValueChanged()
        .Subscribe([this] {
            AutoLoopLiveStatus::Instance().SetLoopCount(_loopCountSpinner->IntValue());
            _loopCount.SetValue(_loopCountSpinner->IntValue());
        })
        .AddTo(*this);

    // Set before the maximum is calculated, because SetSpinnerMax reads this switch.
    _autoRecovery->SetAutoRecoveryToggleWithoutNotify(isAutoRecoveryEnabled);
    SetSpinnerMax(voltageUsePerLoop);
}

void AutoLoopSettingElement::Show() {
    const auto limit = AutoLoopLimitSaveData::Load();
    SetInt(*_remainingCount, limit.DailyLoopCount());
    _maxCount->SetText(Format("/{0}", GetValue(limit.CapExtensionMonthlyResetDateTime().empty()
                                                   ? CommonValueType::AutoLoopLiveMaxCountNormal
                                                   : CommonValueType::AutoLoopLiveMaxCountPass)));
    // Repeats the calculation with the remembered price, as the saved limit or the voltage may
    // have changed since.
    SetSpinnerMax(_voltageUsePerLoop);
    gameObject().SetActive(true);
}

void AutoLoopSettingElement::SetSpinnerMax(int voltageUsePerLoop) {
    _voltageUsePerLoop = voltageUsePerLoop;
    int most = AutoLoopLimitSaveData::Load().DailyLoopCount();
    // With 10 lives left today, 7 voltage and a price of 2, 7 / 2 gives 3, so at most 3 lives. A
    // price of 0 leaves only the daily limit and avoids dividing by zero.
    if (voltageUsePerLoop > 0)
        most = std::min(most, GetVoltage(_autoRecovery->IsOn()) / voltageUsePerLoop);
    auto& loop = AutoLoopLiveStatus::Instance();
    // The minimum is 1, but drops to 0 when no life is possible, because std::clamp needs least <=
    // most. A setting of 5 with most = 3 becomes 3.
    const int least = std::min(most, 1), count = std::clamp(loop.SettingLoopCount, least, most);
    loop.SetLoopCount(count);
    // Lowered first, so that a new maximum of 0 does not fall below an old minimum of 1; the real
    // minimum follows once the value is set.
    _loopCountSpinner->SetMin(0);
    _loopCountSpinner->SetMax(float(most));
    _loopCountSpinner->SetValue(float(count));
    _loopCountSpinner->SetMin(float(least));
    _okButton->SetInteractable(most > 0);
}

} // namespace Zav
