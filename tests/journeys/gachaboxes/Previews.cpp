/*
 * Opens the detail popup of the remaster gacha, once with the cards the player has picked and once
 * with none. A shared helper finds the gacha, requests its rates and then shows the popup with
 * both.
 */
#include "client/api/ApiClient.h"
#include "client/scenes/gacha/remaster/RemasterGachaDetailPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/services/IGachaService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

Task<> ShowDetailsAsync(std::vector<int> pickedCards) {
    const auto gacha = RemasterGachaPickupMaster::FirstOrDefault()->Gacha();
    const auto rates = co_await ApiClient::Create<IGachaService>().DetailRateAsync(gacha->Id, false);
    const auto popup = co_await PopupCreator::CreateAsync<RemasterGachaDetailPopup>();
    co_await popup->ShowAsync(gacha, rates.RateTabs, std::move(pickedCards));
}

} // namespace

PREVIEW(RemasterDetails) {
    const auto status = co_await ApiClient::Create<IGachaService>().GetStatusAsync();
    const auto& choices = status.RemasterGachaStatus;
    // Takes the cards of the first entry in the status. Without an entry the list is empty, and
    // the popup looks as it does in the preview below.
    co_await ShowDetailsAsync(choices.empty() ? std::vector<int>() : choices.begin()->second);
}
PREVIEW(RemasterWithoutChoice) { return ShowDetailsAsync({}); }

} // namespace Zav
