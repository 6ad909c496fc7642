/*
 * Shows how many attempts are left and which boost is running, from a status that the server
 * sends. ShowAsync fetches that status and InitializeAsync stores it in _viewData, which stays
 * empty until then. Purchases, a chosen boost and the end of a boost change _viewData first and
 * then call UpdateView, which redraws the count and the boost from it. CountDownAsync runs beside
 * this, refreshing the remaining time and clearing a boost that has run out.
 */
#include "client/ui/fanactivity/VadozaderTicketView.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/ui/fanactivity/VadozaderBoostPopups.h"
#include "client/ui/fanactivity/VadozaderPlayCountPopup.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/DefinedGameTextType.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::VadozaderTicketView)

namespace Zav {

VadozaderTicketViewData::VadozaderTicketViewData(const VadozaderSelfGlobalStatusResponse& status)
    : MaxFreePlayCount(VadozaderUtility::GetMaxFreePlayCount()), PlayCountData(status.PlayCountData) {
    UpdateBoostItem(status.BoostData);
}

void VadozaderTicketViewData::UpdateBoostItem(const std::optional<VadozaderBoostData>& boost) {
    UsedBoostItem = boost ? StockMaster::GetOrDefault(boost->BoostItemId) : nullptr;
    BoostExpirationDateTime = boost ? boost->ExpirationDateTime : DateTime();
}

void VadozaderTicketView::Awake() {
    // Kept before UpdateView can turn the text red, so that the colour can be restored once
    // attempts are available again.
    _playCountDefaultColor = _playCountText->Color();
    _titleText->SetText(ToText(DefinedGameTextType::VadozaderTitle));
    AddSE(_playCountConfirmButton->OnClick()).Subscribe([this] { ShowPlayCountsAsync().Forget(); });
    AddSE(_boostItemUseButton->OnClick()).Subscribe([this] { SelectBoostAsync().Forget(); });
}

Task<> VadozaderTicketView::ShowAsync(bool inMulti) {
    const auto status = co_await ApiClient::Create<IVadozaderService>().GetSelfGlobalStatusAsync();
    gameObject().SetActive(status.has_value());
    if (!status)
        co_return;
    VadozaderUtility::SetAutoConsumePaidPlayCount(status->PlayCountData.IsAutoUsePlayCount);
    co_await InitializeAsync(*status, inMulti);
}

Task<> VadozaderTicketView::InitializeAsync(VadozaderSelfGlobalStatusResponse status, bool) {
    // _viewData is never emptied again, so this starts a single countdown loop however often the
    // view is initialized.
    if (!_viewData)
        CountDownAsync().Forget();
    _viewData.emplace(status);
    return UpdateView();
}

Task<> VadozaderTicketView::UpdatePlayCountAsync(VadozaderPlayCountData data) {
    if (!_viewData) // hidden
        return Done();
    _viewData->PlayCountData = data;
    return UpdateView();
}

void VadozaderTicketView::DisableButtons() {
    // UpdateView sets the boost button as well, so without this flag the end of a boost would
    // enable it while the buttons are disabled.
    _isDisabled = true;
    _playCountConfirmButton->SetInteractable(false);
    _boostItemUseButton->SetInteractable(false);
}

void VadozaderTicketView::EnableButtons() {
    _isDisabled = false;
    _playCountConfirmButton->SetInteractable(true);
    if (_viewData)
        UpdateView().Forget();
}

Task<> VadozaderTicketView::ShowPlayCountsAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<VadozaderPlayCountPopup>();
    popup->OnPurchase().Subscribe([this](const auto& counts) { UpdatePlayCountAsync(counts).Forget(); }).AddTo(*this);
    co_await popup->ShowAsync(VadozaderPlayCountPopupData(_viewData.value().PlayCountData));
}

Task<> VadozaderTicketView::SelectBoostAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<VadozaderBoostStockSelectionPopup>();
    const auto boost = co_await popup->ShowListAsync();
    // Stops here when nothing was chosen, because UpdateBoostItem would clear a running boost if
    // it were given nothing.
    if (!boost)
        co_return;
    _viewData.value().UpdateBoostItem(boost);
    co_await UpdateView();
}

Task<> VadozaderTicketView::UpdateView() {
    const VadozaderTicketViewData& data = _viewData.value();
    const auto& [free, paid, isAuto] = data.PlayCountData;
    const bool isEmpty = !data.IsConsumableFreePlayCount() && !data.IsConsumablePaidPlayCount();
    // Free attempts come first, and the paid ones show once the free ones are used up. With a
    // maximum of 3, 2 free and 5 paid show "2/3", 0 free and 5 paid show "5", and none of either
    // shows "0/3" in red.
    _playCountText->SetText(data.IsConsumableFreePlayCount() || isEmpty ? Format("{0}/{1}", free, data.MaxFreePlayCount)
                                                                        : std::to_string(paid));
    _playCountText->SetColor(isEmpty ? Color{1, 0, 0, 1} : _playCountDefaultColor);

    const bool isBoosted = data.IsUseBoostItem();
    _boostItemUseButton->SetInteractable(!isBoosted && !_isDisabled);
    _boostItemUseTextObject->SetActive(!isBoosted);
    _boostItemIconImage->gameObject().SetActive(isBoosted);
    _boostEffectTimeText->gameObject().SetActive(isBoosted);
    return isBoosted ? BindFramelessIconAsync(*data.UsedBoostItem, *_boostItemIconImage) : Done();
}

Task<> VadozaderTicketView::CountDownAsync() {
    // The delay is the loop's step, so a continue waits as well instead of spinning.
    for (const CancellationToken token = DestroyToken();; co_await Delay(BoostEffectUpdateInterval, token)) {
        if (!_viewData || !_viewData->IsUseBoostItem())
            continue;
        const TimeSpan left = _viewData->BoostExpirationDateTime - DateTimeHelper::Now();
        // Uses the total minutes, so that an hour is not lost: 65 minutes and 7 seconds give
        // "65:07".
        if (left > TimeSpan())
            _boostEffectTimeText->SetText(Format("{0:00}:{1:00}", int(left.TotalMinutes()), left.Seconds()));
        else {
            _viewData->UpdateBoostItem(std::nullopt);
            UpdateView().Forget();
        }
    }
}

} // namespace Zav
