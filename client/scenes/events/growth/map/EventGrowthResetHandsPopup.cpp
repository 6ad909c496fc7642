/*
 * Asks for consent to a new hand and redraws itself whenever the voltage changes. One button
 * serves two purposes: with enough voltage it agrees and closes the popup, otherwise it opens the
 * recovery and leaves the popup open.
 */
#include "client/scenes/events/growth/map/EventGrowthResetHandsPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/PlayerStamina.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::EventGrowthResetHandsPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

int Price() { return GetValue(CommonValueType::EventGrowthConsumeVoltageForRedraw); }

} // namespace

bool EventGrowthResetHandsPopup::CanPay() const { return GetVoltage() >= Price(); }

Task<bool> EventGrowthResetHandsPopup::ShowAsync(int leftCount) {
    // Shared by the tap handler and this coroutine. It stays false when the popup is closed in
    // another way.
    const auto isAgreed = std::make_shared<bool>(false);
    SetTitle(Text::EventGrowthResetHands);
    _leftCount->SetText(Format(Text::EventGrowthResetHandsLeftCounts, leftCount));
    co_await AddCancelButtonAsync();
    _decide = co_await AddBottomButtonAsync(true);
    MarkAsCommitting(*_decide);
    AddSE(_decide->Button().OnClick()).Subscribe([=, this] {
        // Checked at the tap, because the voltage may have changed since the popup opened.
        if (!CanPay())
            return RestoreVoltageAsync().Forget();
        *isAgreed = true;
        HideAsync().Forget();
    });
    // Comes after the button has been added, since Render writes to it.
    EveryChange(*this, [] { return GetVoltage(); }).Subscribe([this] { Render(); }); // some recovers meanwhile
    co_await AskAsync({});
    co_return *isAgreed;
}

void EventGrowthResetHandsPopup::Render() {
    const int voltage = GetVoltage();
    // The usual colour is borrowed from the label of the current voltage, which is never
    // recoloured here.
    const Color color = CanPay() ? _currentVoltageText->Color() : _voltageValueLackColor;
    _currentVoltageText->SetText(std::to_string(voltage));
    // May be negative: 3 voltage at a price of 5 shows -2, in the colour for a lack.
    _afterVoltageText->SetText(std::to_string(voltage - Price()));
    _afterVoltageText->SetColor(color);
    _confirmationText->SetText(CanPay() ? "Lay this hand down and draw a new one?"
                                        : ToText(Text::PokerFoldVoltageNotEnoughConfirm));
    _confirmationText->SetColor(color);
    _leftCountParentObj->SetActive(CanPay());
    _decide->SetText(ToText(CanPay() ? Text::EventGrowthResetHands : Text::FoldVoltageRecoveryButton));
}

Task<> EventGrowthResetHandsPopup::RestoreVoltageAsync() {
    // Ignores further taps while a recovery popup is open. The flag is cleared again even if that
    // popup throws.
    if (std::exchange(_isRestoring, true))
        co_return;
    const Disposing end = Disposable([this] { _isRestoring = false; });
    co_await StatusHeaderModule::ShowVoltageRecoveryPopupAsync();
}

} // namespace Zav
