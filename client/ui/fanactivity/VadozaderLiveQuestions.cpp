/*
 * Decides, before a live starts, whether it may spend a paid attempt, and offers a purchase on the
 * way. ConfirmConsumptionPaidPlayCountAsync asks the server for the current numbers, goes through
 * the shortage question while no paid attempt is left, and then through the consumption question
 * unless a setting makes it needless. The decision is left in VadozaderUtility, while the return
 * value says whether the live starts at all. Both popups store their own choice not to be shown
 * again today.
 */
#include "client/ui/fanactivity/VadozaderLiveQuestions.h"

#include "client/api/ApiClient.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "client/ui/fanactivity/VadozaderPlayCountPurchase.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::VadozaderPlayCountConsumptionPopup)
COMPONENT(Zav::VadozaderPlayCountShortagePopup)

namespace Zav {
namespace {

using PlayCounts = VadozaderPlayCountData;
using OnUpdated = std::function<void(const PlayCounts&)>;

/// Offers attempts until the player has some or gives up. Returns whether the live starts.
Task<bool> OfferPlayCountsAsync(std::shared_ptr<PlayCounts> counts, OnUpdated onUpdated) {
    // Asks again after a purchase that was called off, since the count is then still below 1.
    while (counts->RemainingPaidPlayCount < 1) {
        const auto popup = co_await PopupCreator::CreateAsync<VadozaderPlayCountShortagePopup>();
        const auto purchases = co_await popup->ShowConfirmAsync();
        // Two answers end the loop here: starting without an attempt has a value and returns true,
        // closing the popup has none and returns false.
        if (!purchases.value_or(false))
            co_return purchases.has_value();
        // Written through the shared pointer, so the caller sees the new count after the loop.
        if (const auto bought = co_await PurchasePlayCountAsync(counts->RemainingPaidPlayCount)) {
            *counts = *bought;
            onUpdated(*bought);
        }
    }
    co_return true;
}

} // namespace

Task<bool> ConfirmConsumptionPaidPlayCountAsync(OnUpdated onUpdated) {
    if (!onUpdated)
        onUpdated = [](auto&) {};
    // Set first, because the early returns below leave this flag as it is.
    VadozaderUtility::SetConsumePaidPlayCount(false); // the answer for a live that did not start
    const auto answer = co_await ApiClient::Create<IVadozaderService>().GetAvailablePlayCountAsync();
    if (!answer)
        co_return true;
    onUpdated(*answer); // a new day may have begun
    // Has to precede the check of AutoConsumePaidPlayCount further down, and the purchase flow
    // reads the same value.
    VadozaderUtility::SetAutoConsumePaidPlayCount(answer->IsAutoUsePlayCount);
    if (answer->RemainingFreePlayCount > 0)
        co_return true;

    const auto counts = std::make_shared<PlayCounts>(*answer);
    const auto saved = VadozaderSaveData::Load();
    // Taken before the offer, because a purchase there changes counts. It later tells a player who
    // has just bought from one who already had attempts.
    const bool isShort = counts->RemainingPaidPlayCount < 1;
    // The silenced shortage question counts as starting without a paid attempt.
    if (isShort && saved.IsSkipDisplayShortagePlayCountToday())
        co_return true;
    if (!co_await OfferPlayCountsAsync(counts, onUpdated))
        co_return false;
    // Whoever has just bought an attempt is asked, even if they silenced the question before.
    const bool isSilenced = saved.IsSkipDisplayToday() && !isShort;
    // The count can still be below 1 here, when the player chose to start without buying. There is
    // nothing to ask about then.
    if (counts->RemainingPaidPlayCount < 1 || *VadozaderUtility::AutoConsumePaidPlayCount || isSilenced)
        co_return true;

    const auto popup = co_await PopupCreator::CreateAsync<VadozaderPlayCountConsumptionPopup>();
    // Purchases made inside this popup reach the caller the same way as those made in the offer
    // above.
    popup->OnPurchase().Subscribe(onUpdated);
    const auto consumes = co_await popup->ShowConfirmAsync({counts->RemainingPaidPlayCount});
    // Closing the popup gives no value: the flag stays false and the live does not start. A
    // refusal also leaves the flag false, but the live starts.
    VadozaderUtility::SetConsumePaidPlayCount(consumes.value_or(false));
    co_return consumes.has_value();
}

Task<std::optional<bool>>
VadozaderPlayCountConsumptionPopup::ShowConfirmAsync(VadozaderPlayCountConsumptionPopupData data) {
    using enum DefinedGameTextType;
    _data = data;
    SetTitle(VadozaderPlayCountConsumptionConfirm);
    Show();
    _isSkipped = VadozaderSaveData::Load().IsSkipDisplayToday();
    _skipDisplayToggle->SetOnSilently(_isSkipped);
    AddSE(_skipDisplayToggle->OnChanged(), OutgameSE::Select).Subscribe([this](bool isOn) { _isSkipped = isOn; });

    const auto startWithout = co_await AddCloseButtonAsync(VadozaderPlayCountDoNotConsumeButtonLabel);
    const auto purchase = co_await AddBottomButtonAsync();
    purchase->SetText(ToText(Purchase));
    // This button is not among the answers passed to AskAsync below, so buying does not answer the
    // question.
    AddSE(purchase->Button().OnClick()).Subscribe([this, startWithout] { PurchaseAsync(startWithout).Forget(); });
    const auto consume = co_await AddCloseButtonAsync(VadozaderPlayCountConsumeAndStartButtonLabel, true);
    for (const auto& element : {startWithout, purchase, consume})
        MarkAsCommitting(*element);

    // The result is the position in this list: 0 for starting without, 1 for consuming. The
    // comparison with 1 below depends on this order.
    const auto pressed = co_await AskAsync({startWithout->Button(), consume->Button()});
    // Saved however the popup ended, even when it was closed without an answer.
    VadozaderSaveData::Load().SaveSkipDisplayDate(_isSkipped);
    co_return pressed ? std::optional(*pressed == 1) : std::nullopt;
}

void VadozaderPlayCountConsumptionPopup::Show() {
    _beforePlayCountText->SetText(std::to_string(_data.PaidPlayCount));
    // With 3 paid attempts the labels read 3 and 2. The caller opens the popup with at least 1, so
    // this does not fall below 0.
    _afterPlayCountText->SetText(std::to_string(_data.PaidPlayCount - 1));
}

Task<> VadozaderPlayCountConsumptionPopup::PurchaseAsync(Ptr<ButtonElement> startWithout) {
    if (std::exchange(_isPurchasing, true))
        co_return;
    const Disposing finish = Disposable([this] { _isPurchasing = false; });
    const auto counts = co_await PurchasePlayCountAsync(_data.PaidPlayCount);
    if (!counts)
        co_return;
    _onPurchaseSubject.Publish(*counts);
    // Must come before Show, which reads _data. The next purchase also starts from this count.
    _data.UpdatePaidPlayCount(counts->RemainingPaidPlayCount);
    Show();
    // Now that paid attempts are used automatically, the live cannot start without.
    startWithout->gameObject().SetActive(!counts->IsAutoUsePlayCount);
}

Task<std::optional<bool>> VadozaderPlayCountShortagePopup::ShowConfirmAsync() {
    using enum DefinedGameTextType;
    SetTitle(VadozaderShortagePlayCountTitle);
    _isSkipped = VadozaderSaveData::Load().IsSkipDisplayShortagePlayCountToday();
    _skipDisplayToggle->SetOnSilently(_isSkipped);
    AddSE(_skipDisplayToggle->OnChanged(), OutgameSE::Select).Subscribe([this](bool isOn) { _isSkipped = isOn; });
    co_await AddCloseButtonAsync();
    const auto purchase = co_await AddCloseButtonAsync(VadozaderPlayCountPurchaseButtonLabel);
    const auto start = co_await AddCloseButtonAsync(VadozaderShortagePlayCountLiveStartButtonLabel, true);
    // The order differs from the consumption popup: purchase is at position 0, so 0 means true
    // here and 1 means starting without.
    const auto pressed = co_await AskAsync({purchase->Button(), start->Button()});
    VadozaderSaveData::Load().SaveSkipDisplayShortagePlayCountDate(_isSkipped);
    co_return pressed ? std::optional(*pressed == 0) : std::nullopt;
}

} // namespace Zav
