/*
 * Opens a mileage rank popup, a check-in result and a friend search, each with fixed input.
 */
#include "client/ui/friends/FriendIdSearchPopup.h"
#include "client/ui/menu/GeoLocationCheckInPopup.h"
#include "client/ui/profile/MileagePopups.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(MileageRankUp) {
    const auto popup = co_await PopupCreator::CreateAsync<MileageRankPopup>();
    co_await popup->ShowNextMonthRankAsync(2500);
}

PREVIEW(CheckInWithoutPermission) {
    // The error is made up here, so the refusal does not depend on the device's real permission.
    co_await GeoLocationCheckInPopup::CheckInResultViewAsync({CheckInErrorType::DisabledByUser});
}

PREVIEW(FriendIdSearch) {
    const auto popup = co_await PopupCreator::CreateAsync<FriendIdSearchPopup>();
    // The callback finishes at once, so a chosen id leads nowhere.
    co_await popup->ShowAsync([](int64_t) { return Done(); });
}

} // namespace Zav
