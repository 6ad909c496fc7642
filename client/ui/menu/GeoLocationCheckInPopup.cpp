/*
 * Asks for consent, looks up the device's location behind a popup that can cancel the wait, sends
 * the coordinates to the server and shows the rewards. Control passes from the OK button to
 * GetGeoLocationAsync and on to CheckInResultViewAsync. Both are static and work from their
 * arguments, so they do not need this popup to exist. A failed lookup or an unsuccessful check-in
 * ends with a message instead of rewards.
 */
#include "client/ui/menu/GeoLocationCheckInPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/data/player/Player.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "shared/services/IGeolocationService.h"

COMPONENT(Zav::GeoLocationCheckInPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr float TimeoutSeconds = 10;
constexpr const char* Title = "Check-in";

Task<> NotifyPlayerAsync(Text message) { return Popup(Title).ShowOkPopupAsync(message, "Close"); }

} // namespace

Task<> GeoLocationCheckInPopup::ShowAsync() {
    SetTitle(Title);
    _explainText->SetText(ToText(Text::GetGeolocationRewardConfirm));
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    ok->Button().OnClick().Subscribe([] { GetGeoLocationAsync().Forget(); });
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> GeoLocationCheckInPopup::GetGeoLocationAsync() {
    const auto waiting = co_await PopupCreator::CreateAsync<SimplePopup>();
    waiting->SetTitle(Title);
    co_await waiting->AddTextAsync(Text::GeolocationGetting);
    const CancellationSource source;
    const auto cancel = co_await waiting->AddCancelButtonAsync();
    // The handler holds a copy of the source, which must share its state with the one whose token
    // the lookup watches.
    cancel->Button().OnClick().Subscribe([source] { source.Cancel(); });
    co_await waiting->ShowAsync();

    const LocationData location = co_await GeoLocationSystem::GetLocationAsync(source.Token(), TimeoutSeconds);
    // The popup may be gone when the lookup ends.
    if (waiting)
        co_await waiting->HideAsync();
    // Throws after a cancelled wait, before the result is read. Otherwise the player would get an
    // error message, or the location would be sent after all.
    source.Token().ThrowIfCanceled();
    co_await CheckInResultViewAsync(location);
}

Task<> GeoLocationCheckInPopup::CheckInResultViewAsync(LocationData locationData) {
    if (locationData.CheckInErrorType != CheckInErrorType::None) {
        // A timeout has its own message; the other errors are all explained as a matter of
        // permission.
        const bool isTimeout = locationData.CheckInErrorType == CheckInErrorType::Timeout;
        co_await NotifyPlayerAsync(isTimeout ? Text::GeolocationGetFailed : Text::GeolocationPermissionDescription);
        co_return;
    }
    const GeolocationCheckinResponse response =
        co_await ApiClient::Create<IGeolocationService>().CheckinAsync(locationData.Longitude, locationData.Latitude);
    if (response.ResponseStatus != GeolocationResponseStatus::Success) {
        const bool isRepeated = response.ResponseStatus == GeolocationResponseStatus::AlreadyCheckin;
        co_await NotifyPlayerAsync(isRepeated ? Text::AlreadyReceivedCheckInReward : Text::NoCheckInReward);
        co_return;
    }
    Player::UpdateInventory(response.Inventory); // first, because the popups may fail or be closed by a link
    co_await RewardListPopup::ShowAsync(Text::CheckInReward, Text::ReceivedCheckInReward, response.Rewards);
    co_await ConvertedRewardsPopup::ShowAsync(response.Inventory);
}

} // namespace Zav
