/*
 * Works out the voltage per live from the requested and the available amount, publishes it and
 * gives the start button the matching look. Stamina updates and the recovery switch lead straight
 * to `UpdateView`, while a slider move first checks whether recovery items cover the new request.
 * The rules set at initialization steer these steps, so initialize before calling anything else.
 */
#include "client/live/prelive/voltage/VoltageMultiplierSelectButtonView.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "client/ui/controls/Flyout.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::VoltageMultiplierSelectButtonView)

namespace Zav {

void VoltageMultiplierSelectButtonView::Initialize(VoltageRules rules) {
    _rules = rules;
    gameObject().SetActive(true);
    _selectView->Initialize(rules);

    _button->SetInteractable(!rules.IsLesson);
    Flyout::Bind(_selectView->gameObject(), *_button);
    // The slider is left out of the merge below because its check already calls `UpdateView`.
    _selectView->Slider().OnChanged().Subscribe([this] { HandleSliderChangeAsync().Forget(); });
    Merge(EveryStaminaUpdate(), AutoRecovery().OnAutoRecoveryToggleChanged().AsUnit())
        .Subscribe([this] { UpdateView(); })
        .AddTo(*this);
    UpdateView();
}

void VoltageMultiplierSelectButtonView::InitializeNonVoltageConsumptionLive() {
    // The rules and the window are not set up in this case, so the flag keeps `UpdateView` from
    // using them.
    _isNonVoltageConsumptionLive = true;
    gameObject().SetActive(false);
    _startButtonView->SetStockOnly();
}

void VoltageMultiplierSelectButtonView::Disable() {
    _button->SetInteractable(false);
    HideSelectView();
}

void VoltageMultiplierSelectButtonView::UpdateView() {
    if (_isNonVoltageConsumptionLive || _isKept)
        return;
    const auto& loop = AutoLoopLiveStatus::Instance();
    // While the switch is on, the available voltage includes what recovery items can restore.
    const int request = Request(), current = GetVoltage(AutoRecovery().IsOn());
    const bool isRepeated = loop.IsEnabled && !_rules.IsBattle, isShort = current < request;
    // A request of 3 with 2 available uses 2 and counts as short. With 0 available it stays 3,
    // except in a repeated series, where it becomes 0.
    const int useCount = current == 0 && !isRepeated ? request : std::min(request, current);
    _useCount.SetValue(useCount); // the listeners below read the number of lives, which depends on it

    SetInt(*_countText, useCount);
    _selectView->UpdateView();
    if (_rules.IsLesson)
        _startButtonView->SetLesson();
    else if (_rules.IsBattle)
        _startButtonView->SetBattle(useCount, isShort);
    else if (isRepeated) {
        // The second number is the total for the series: 2 per live over 10 lives gives 20.
        _startButtonView->SetAutoLoop(useCount, useCount * loop.SettingLoopCount, isShort);
        _startButtonView->SetVoltageRequired(_rules.IsRequired && useCount == 0);
    } else if (_rules.IsRequired)
        _startButtonView->SetRequireVoltage(useCount, request, isShort);
    else
        _startButtonView->SetNormal(useCount, request, isShort, AutoRecovery().IsOn());
}

Task<bool> VoltageMultiplierSelectButtonView::CheckEnableAutoRecovery(bool showPopup) {
    if (_rules.IsLesson)
        co_return false;
    const bool canRecover = GetVoltage(true) >= _selectView->Request();
    // Must be read before the toggle is greyed out below, since that switches it off.
    const bool isEnding = !canRecover && AutoRecovery().IsOn();
    if (isEnding && showPopup)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::AutoVoltageRecoveryItemShortage);
    AutoRecovery().SetAutoRecoveryToggleGreyOut(!canRecover);
    UpdateView();
    _onAutoRecoveryChecked.Publish(canRecover);
    // The server is told only if the switch was on. The call comes last, so the toggle, the view
    // and the listeners are up to date even if it fails.
    if (isEnding)
        co_await ApiClient::Create<IUserService>().ProcessAutoStaminaRecoverySettingsAsync(false);
    co_return canRecover;
}

Task<> VoltageMultiplierSelectButtonView::HandleSliderChangeAsync() {
    // Nobody awaits this task, so a failed call is absorbed here.
    try {
        co_await CheckEnableAutoRecovery(false);
    } catch (const RpcException&) { // the setting is sent again when a live starts
    }
}

} // namespace Zav
