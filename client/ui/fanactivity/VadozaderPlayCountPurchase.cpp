/*
 * Sells paid attempts for paid diamonds. PurchasePlayCountAsync runs the steps in order: choose a
 * number, confirm it, send the request, update the stocks, report success and perhaps offer
 * automatic use. Backing out of either popup, or getting no answer from the server, ends the flow
 * with no value. The popups show the effect of the purchase through ShowChange, and
 * SaveAutoConsumeAsync keeps the local switch in step with the server.
 */
#include "client/ui/fanactivity/VadozaderPlayCountPurchase.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/ColorPreset.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/player/Player.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/SpinnerInput.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::VadozaderPlayCountPurchasePopup)
COMPONENT(Zav::VadozaderPlayCountPurchaseConfirmPopup)
COMPONENT(Zav::VadozaderPlayCountAutoConsumptionPopup)

namespace Zav {
namespace {

int GetPrice() { return GetValue(CommonValueType::VadozaderPlayCountRecoveryCost); }

} // namespace

Task<std::optional<VadozaderPlayCountData>> PurchasePlayCountAsync(int paidCount) {
    const int count = co_await ShowPopupAsync<VadozaderPlayCountPurchasePopup>(paidCount);
    // The purchase popup returns 0 when the player cancels.
    if (count < 1)
        co_return std::nullopt;
    if (!co_await ShowPopupAsync<VadozaderPlayCountPurchaseConfirmPopup>(paidCount, count))
        co_return std::nullopt;
    const auto answer = co_await ApiClient::Create<IVadozaderService>().PurchasePlayCountAsync({count});
    if (!answer)
        co_return std::nullopt;
    // Done before the next popups, so the held diamonds are up to date however long those stay
    // open.
    Player::UpdateStocks(answer->AfterStocks);
    co_await ShowPurchaseSuccessPopupAsync(count);
    try {
        co_await ShowFirstPurchaseAutoConsumeConfirmPopupAsync();
    } catch (const RpcException&) { // the attempts are bought all the same
        Scheduler::ReportUnobserved(std::current_exception());
    }
    VadozaderPlayCountData counts = answer->PlayCountData;
    // The server answered before the question above, which may have turned the switch on, so the
    // current local value replaces the one in the answer.
    counts.IsAutoUsePlayCount = *VadozaderUtility::AutoConsumePaidPlayCount;
    co_return counts;
}

Task<> ShowPurchaseSuccessPopupAsync(int purchaseCount) {
    return Popup(DefinedGameTextType::VadozaderPlayCountPurchase)
        .ShowOkPopupAsync(
            Format(DefinedGameTextType::VadozaderPlayCountPurchaseSuccessMessage, ToCommaString(purchaseCount)));
}

Task<> ShowFirstPurchaseAutoConsumeConfirmPopupAsync() {
    if (*VadozaderUtility::AutoConsumePaidPlayCount || VadozaderSaveData::Load().IsFirstPurchaseDone())
        co_return;
    const auto popup = co_await PopupCreator::CreateAsync<VadozaderPlayCountAutoConsumptionPopup>();
    if (co_await popup->ShowConfirmAsync())
        co_await SaveAutoConsumeAsync(true);
}

Task<> SaveAutoConsumeAsync(bool isAutoConsume) {
    // Saves a request when nothing changed, so callers may call this without checking first.
    if (isAutoConsume == *VadozaderUtility::AutoConsumePaidPlayCount)
        co_return;
    co_await ApiClient::Create<IVadozaderService>().SetAutoUsePlayCountAsync(isAutoConsume);
    // Follows the request on purpose: if that throws, the local value stays old and the next call
    // tries again.
    VadozaderUtility::SetAutoConsumePaidPlayCount(isAutoConsume);
}

void VadozaderPlayCountPurchasePopupBase::ShowChange(int playCount, int purchaseCount) {
    // Widened before the multiplication: a price of 50,000 times 50,000 attempts is 2,500,000,000,
    // more than a 32-bit int holds.
    const int64_t held = Player::GetPaidDiamondNum(), cost = int64_t(GetPrice()) * purchaseCount;
    _beforePlayCountText->SetText(ToCommaString(playCount));
    _afterPlayCountText->SetText(ToCommaString(int64_t(playCount) + purchaseCount));
    _currentRequiredStockNumText->SetText(ToCommaString(held));
    // With 1,000 diamonds, a price of 300 and 2 attempts, this shows 400. It goes negative when
    // the player cannot afford the number.
    _afterRequiredStockNumText->SetText(ToCommaString(held - cost));
    _afterRequiredStockNumText->SetColor(cost == 0  ? Color::White
                                         : cost < 0 ? ColorPreset::UpwardColor
                                                    : ColorPreset::DownwardColor);
}

Task<int> VadozaderPlayCountPurchasePopup::ShowAsync(int playCount) {
    const int held = Player::GetPaidDiamondNum(), price = GetPrice();
    SetTitle(DefinedGameTextType::VadozaderPlayCountPurchase);
    // With 1,000 diamonds at 300 each the maximum is 3. With 200 diamonds the division gives 0,
    // which is raised to 1 so that the maximum does not fall below the minimum. A price of 0 skips
    // the division and also gives 1.
    _spinner->SetMax(float(std::max(price > 0 ? held / price : 0, 1)));
    _spinner->SetMin(1);
    _addButton->OnHoldAccelerate().Subscribe([this] { _spinner->SetValue(_spinner->Value() + 1); });
    _subButton->OnHoldAccelerate().Subscribe([this] { _spinner->SetValue(_spinner->Value() - 1); });
    BindSpinnerInput(_spinner, _inputField, 0);

    co_await AddCancelButtonAsync();
    const auto purchase = co_await AddCloseButtonAsync(DefinedGameTextType::Purchase, true);
    AddSE(_spinner->OnValueChanged(), OutgameSE::Select, 1)
        .Subscribe([this, playCount, held, price, button = Ptr<Button>(purchase->Button())] {
            // Kept in a member because the final return needs the number after the popup has been
            // answered.
            _purchaseCount = _spinner->IntValue();
            ShowChange(playCount, _purchaseCount);
            // Needed although the maximum is limited, as that is at least 1: with 200 diamonds at
            // 300 each, 300 exceeds 200 and the button is off.
            button->SetInteractable(int64_t(price) * _purchaseCount <= held);
        })
        .AddTo(*this);
    // A cancelled popup gives 0, which PurchasePlayCountAsync takes as no purchase.
    co_return co_await AskAsync({purchase->Button()}) ? _purchaseCount : 0;
}

Task<bool> VadozaderPlayCountPurchaseConfirmPopup::ShowAsync(int playCount, int purchaseCount) {
    SetTitle(DefinedGameTextType::VadozaderPlayCountPurchaseConfirm);
    // Reads the price and the held diamonds anew instead of taking them from the previous popup.
    ShowChange(playCount, purchaseCount);
    _purchaseCountText->SetText(Format(DefinedGameTextType::PurchaseNum, ToCommaString(purchaseCount)));
    co_await AddCancelButtonAsync();
    const auto agree = co_await AddOKButtonAsync(true);
    co_return (co_await AskAsync({agree->Button()})).has_value();
}

Task<bool> VadozaderPlayCountAutoConsumptionPopup::ShowConfirmAsync() {
    SetTitle(DefinedGameTextType::VadozaderPlayCountAutoConsumptionConfirm);
    co_await AddCloseButtonAsync(DefinedGameTextType::VadozaderPermissionDeny);
    const auto allow = co_await AddCloseButtonAsync(DefinedGameTextType::VadozaderPermissionAllow, true);
    // Only the allow button counts as an answer, so denying and closing both return false and
    // leave the switch as it is.
    co_return (co_await AskAsync({allow->Button()})).has_value();
}

} // namespace Zav
