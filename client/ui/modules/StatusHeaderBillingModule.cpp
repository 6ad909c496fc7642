/*
 * Runs a header with mileage points, free and paid diamonds or a set of stock items, and a
 * campaign text. RequestMileagePointUpdateAsync stores the points in _point, and
 * PlayGaugeAnimation works from that value, so the request has to finish first if the gauge is to
 * end at the new points. The switch between diamonds and stock items is made by
 * RenderRequiredStockItems and ResetAmountView.
 */
#include "client/ui/modules/StatusHeaderBillingModule.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/MileageHelper.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/ui/lists/StockItemOneLineView.h"
#include "client/ui/profile/MileagePopups.h"
#include "client/ui/profile/MileageViews.h"
#include "shared/masters/CampaignMasters.h"

COMPONENT(Zav::StatusHeaderBillingModule)

namespace Zav {

Task<> StatusHeaderBillingModule::InitializeAsync() {
    // Without its points the header still serves its screen.
    co_await TryAsync(*this, [this] { return RequestMileagePointUpdateAsync(); });
    SetShowPopup<MileageTopPopup>(AddSE(_mileageButton->OnClick()));
    co_await StatusHeaderModuleBase::InitializeAsync();
}

Task<> StatusHeaderBillingModule::OnChangeSceneAsync() {
    _mileageButton->SetInteractable(!TutorialManager::IsTutorialInProgress());
    _hideButton->gameObject().SetActive(false);
    return Done();
}

std::function<void()> StatusHeaderBillingModule::SaveState() {
    // Restores the visibility alone; the button's listeners are not part of the saved state.
    return [this, hasHideButton = _hideButton->gameObject().IsActive()] {
        _hideButton->gameObject().SetActive(hasHideButton);
    };
}

Task<> StatusHeaderBillingModule::RequestMileagePointUpdateAsync() {
    _point = (co_await MileageHelper::GetMileageStatusAsync()).Point;
    _mileage->SetData(_point);
}

void StatusHeaderBillingModule::PlayGaugeAnimation(int usePoint) {
    // With 120 points and a usePoint of 50, the gauge runs from 70 to 120. If usePoint exceeds the
    // points, it starts at 0.
    const int before = std::max(0, _point - usePoint);
    _mileage->SetData(before);
    _mileage->PlayGaugeAnimation(before, _point);
}

void StatusHeaderBillingModule::RenderRequiredStockItems(const std::set<int>& stockItemIds) {
    // One diamond id is enough to show the diamonds, even next to other stocks. An empty set goes
    // on to the stock view with an empty list.
    if (std::ranges::any_of(StockMaster::DiamondIds, [&](int id) { return stockItemIds.contains(id); }))
        return ResetAmountView();
    ShowDiamonds(false);
    _stockItemView->Render({stockItemIds.begin(), stockItemIds.end()}, true);
}

void StatusHeaderBillingModule::ShowDiamonds(bool isShown) {
    _diamondAmountView->SetActive(isShown);
    _stockItemsAmountView->SetActive(!isShown);
}

void StatusHeaderBillingModule::ActivateHideButton() {
    // Earlier listeners are dropped here, so callers must subscribe after this call, not before
    // it.
    _hideButton->OnClick().Clear();
    _hideButton->gameObject().SetActive(true);
}

void StatusHeaderBillingModule::UpdateDiamondText() {
    if (!Player::Data())
        return;
    StatusHeaderModuleBase::UpdateDiamondText();
    _diamondFree->SetText(ToCommaString(Player::GetFreeDiamondNum()));
    _diamondPaid->SetText(ToCommaString(Player::GetPaidDiamondNum()));

    const auto campaign = CampaignMaster::GetOrDefault(CampaignCategory::Mileage);
    const bool isRunning = campaign && IsValidTerm(*campaign);
    _mileageCampaignText->transform().Parent()->gameObject().SetActive(isRunning);
    // The campaign may be null when none is running, so its dates and rate are read only in this
    // case.
    if (isRunning)
        _mileageCampaignText->SetText(Format(DefinedGameTextType::MileageCampaginFormat, campaign->EndDate.Month(),
                                             campaign->EndDate.Day(), campaign->Rate));
}

} // namespace Zav
