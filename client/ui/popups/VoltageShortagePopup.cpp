/*
 * Tells the player that the voltage is short and turns the pressed button into an answer: play
 * with what is left, recover voltage, or neither.
 */
#include "client/ui/popups/VoltageShortagePopup.h"

#include "client/data/options/AutoLoopLiveStatus.h"

COMPONENT(Zav::VoltageShortagePopup)

namespace Zav {

Task<VoltageShortagePopup::Answer> VoltageShortagePopup::ShowAsync(int currentVoltage, int currentMultiplier,
                                                                   std::function<void(bool)> onToggle) {
    auto popup = co_await PopupCreator::CreateAsync<VoltageShortagePopup>();
    co_return co_await popup->ShowAsyncInternal(currentVoltage, currentMultiplier, std::move(onToggle));
}

Task<VoltageShortagePopup::Answer> VoltageShortagePopup::ShowAsyncInternal(int currentVoltage, int currentMultiplier,
                                                                           std::function<void(bool)> onToggle) {
    SetTitle(DefinedGameTextType::VoltageShortage);
    // The auto loop text applies only when the multiplier is 0. With a multiplier of 1 or more the
    // ordinary text names it, even while auto loop is enabled.
    _text->SetText(AutoLoopLiveStatus::Instance().IsEnabled && currentMultiplier == 0
                       ? ToText(DefinedGameTextType::AutoLoopVoltageShortageConfirm)
                       : Format(DefinedGameTextType::VoltageShortageConfirm, currentMultiplier));
    if (onToggle)
        _doNotDisplayAgainToggle->OnChanged().Subscribe(std::move(onToggle));
    // This button is not passed to AskAsync below, so pressing it leaves both fields of the answer
    // false.
    co_await AddCloseButtonAsync();
    auto start =
        co_await AddCloseButtonAsync(Format(DefinedGameTextType::StartGameCurrentVoltage, currentVoltage), true);
    // The recovery button is a field of the popup and not one that was added here, so it has to be
    // made a closing button separately.
    MakeCloseButton(*_recoveryButton);
    const auto pressed = co_await AskAsync({start->Button(), _recoveryButton});
    co_return Answer{.isPlayCurrentVoltage = pressed == 0, .isRecover = pressed == 1};
}

} // namespace Zav
