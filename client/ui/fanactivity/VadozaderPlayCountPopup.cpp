/*
 * Shows the remaining attempts and lets the player buy more or change the automatic use of paid
 * ones. The popup works on its own copy in _data: the toggle writes there, and a purchase
 * refreshes it from the returned numbers. The switch goes to the server when the popup closes and
 * also ahead of each purchase, through SaveAutoConsumeAsync, which skips the request if nothing
 * changed.
 */
#include "client/ui/fanactivity/VadozaderPlayCountPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/ui/fanactivity/VadozaderPlayCountPurchase.h"

COMPONENT(Zav::VadozaderPlayCountPopup)

namespace Zav {

VadozaderPlayCountPopupData::VadozaderPlayCountPopupData(const VadozaderPlayCountData& data)
    : DailyFreeMaxPlayCount(VadozaderUtility::GetMaxFreePlayCount()) {
    Update(data);
    // Replaces the value that Update has just taken from data, so on opening the locally kept
    // switch wins.
    IsAutoConsumeEnabled = *VadozaderUtility::AutoConsumePaidPlayCount;
}

void VadozaderPlayCountPopupData::Update(const VadozaderPlayCountData& data) {
    DailyFreePlayCount = data.RemainingFreePlayCount;
    PaidPlayCount = data.RemainingPaidPlayCount;
    IsAutoConsumeEnabled = data.IsAutoUsePlayCount;
}

Task<> VadozaderPlayCountPopup::ShowAsync(VadozaderPlayCountPopupData data) {
    _data = data;
    SetTitle(DefinedGameTextType::VadozaderPlayCountPopupTitle);
    Show(data);
    AddSE(_autoConsumeToggle->OnChanged(), OutgameSE::Select).Subscribe([this](bool isOn) {
        // Changes the copy alone. Toggling back and forth sends no requests.
        _data->IsAutoConsumeEnabled = isOn;
    });
    co_await AddCloseButtonAsync();
    const auto purchase = co_await AddBottomButtonAsync(true);
    purchase->SetText(ToText(DefinedGameTextType::VadozaderPlayCountPurchaseButtonLabel));
    AddSE(purchase->Button().OnClick()).Subscribe([this] { PurchaseAsync().Forget(); });
    co_await AskAsync({});
    co_await SaveAutoConsumeAsync(_data->IsAutoConsumeEnabled);
}

void VadozaderPlayCountPopup::Show(const VadozaderPlayCountPopupData& data) {
    _dailyFreePlayCountText->SetText(Format("{0}/{1}", data.DailyFreePlayCount, data.DailyFreeMaxPlayCount));
    _paidPlayCountText->SetText(std::to_string(data.PaidPlayCount));
    _autoConsumeToggle->SetOnSilently(data.IsAutoConsumeEnabled);
}

Task<> VadozaderPlayCountPopup::PurchaseAsync() {
    if (std::exchange(_isPurchasing, true))
        co_return;
    const Disposing finish = Disposable([this] { _isPurchasing = false; });
    // Must precede the purchase. The purchase flow reads the saved switch to decide whether to
    // offer automatic use, and returns it in counts, with which Update overwrites the player's
    // choice in _data.
    co_await SaveAutoConsumeAsync(_data->IsAutoConsumeEnabled);
    const auto counts = co_await PurchasePlayCountAsync(_data->PaidPlayCount);
    if (!counts)
        co_return;
    _onPurchaseSubject.Publish(*counts);
    // Update leaves the daily maximum alone, so Show can still print it.
    _data->Update(*counts);
    Show(*_data);
}

} // namespace Zav
