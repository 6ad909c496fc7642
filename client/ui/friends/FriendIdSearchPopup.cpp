#include "client/ui/friends/FriendIdSearchPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/core/Text.h"
#include "engine/device/Clipboard.h"
#include "shared/services/IFriendService.h"

COMPONENT(Zav::FriendIdSearchPopup)

namespace Zav {
namespace {

Task<> SearchAsync(std::string playerId, FriendIdSearchPopup::OnFound onFound) {
    if (playerId.empty())
        co_return;
    if (playerId == Player::Data()->Profile->PlayerId)
        co_return co_await Popup("Error").ShowOkPopupAsync("Your player ID.", "Close");
    const auto search = [=](Held) -> Task<> {
        co_await onFound(co_await ApiClient::Create<IFriendService>().GetUserIdFromPlayerIdAsync(playerId));
    };
    co_await OrShowErrorAsync(Hold(search));
}

} // namespace

Task<> FriendIdSearchPopup::ShowAsync(OnFound onSearchTask) {
    SetTitle("Search by ID");
    _id->SetText("");
    _myId->SetText(Player::Data()->Profile->PlayerId);
    AddSE(_idCopyButton->OnClick()).Subscribe([] {
        Clipboard::SetText(Player::Data()->Profile->PlayerId);
        Popup().ShowOkPopupAsync(DefinedGameTextType::Copied).Forget();
    });
    co_await AddCancelButtonAsync();
    const auto search = co_await AddCloseButtonAsync("Search", true);
    search->Button().OnClick().Subscribe(
        [this, onSearchTask] { SearchAsync(ToHalfWidth(Trim(_id->Text())), onSearchTask).Forget(); });
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
