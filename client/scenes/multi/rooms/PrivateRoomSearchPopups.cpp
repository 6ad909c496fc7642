/*
 * Leads the player into an existing private room, either by a typed key or through a list of
 * friends' rooms fetched from the server. The first popup hides itself before the next one opens,
 * and both ways end in PrivateMultiMatchingPresenter::EnterAsync. The list of rooms does not fetch
 * anything itself: Invitations has to be filled before its ShowAsync runs.
 */
#include "client/scenes/multi/rooms/PrivateRoomSearchPopups.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/multi/rooms/PrivateMultiMatchingPresenter.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/profile/ProfileView.h"
#include "engine/core/Disposable.h"
#include "engine/core/Text.h"
#include "shared/services/IMatchingService.h"

COMPONENT(Zav::PrivateRoomSearchTypeSelectPopup)
COMPONENT(Zav::JoinPrivateRoomPopup)
COMPONENT(Zav::PrivateRoomInvitationListViewCell)
COMPONENT(Zav::PrivateRoomInvitationListView)
COMPONENT(Zav::PrivateRoomInvitationListPopup)

namespace Zav {

using Text = DefinedGameTextType;

// ---- the choice

Task<> PrivateRoomSearchTypeSelectPopup::ShowAsync() {
    SetTitle(Text::JoinPrivateRoom);
    AddSE(_joinWithRoomIdButton->OnClick()).Subscribe([this] { JoinWithRoomIdAsync().Forget(); });
    AddSE(_searchFriendRoomButton->OnClick()).Subscribe([this] { SearchFriendRoomAsync().Forget(); });
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> PrivateRoomSearchTypeSelectPopup::JoinWithRoomIdAsync() {
    co_await HideAsync();
    co_await ShowPopupAsync<JoinPrivateRoomPopup>();
}

Task<> PrivateRoomSearchTypeSelectPopup::SearchFriendRoomAsync() {
    // Sets the flag and tests its old value in one step, so a second press during the search sends
    // no second request.
    if (std::exchange(_isSearching, true))
        co_return;
    const Disposing end = Disposable([this] { _isSearching = false; });
    // No value means that the call failed, while an empty list is a successful answer without
    // rooms. The two end differently below.
    const auto rooms = co_await OrShowErrorAsync(ApiClient::Create<IMatchingService>().SearchFriendRoomAsync());
    if (!rooms)
        co_return;
    if (rooms->empty())
        co_return co_await Popup().ShowOkPopupAsync(Text::NonePrivateRoomInvitation);
    // Hidden only when there is something to list. After a failed or empty search this popup
    // stays, and the player can still choose the key.
    co_await HideAsync();
    // The lambda may borrow rooms by reference, since this coroutine holds them until the popup is
    // done.
    co_await WithPopupAsync<PrivateRoomInvitationListPopup>([&](PrivateRoomInvitationListPopup& popup) {
        popup.Invitations = *rooms;
        return popup.ShowAsync();
    });
}

// ---- by key

Task<> JoinPrivateRoomPopup::ShowAsync() {
    SetTitle(Text::JoinWithPrivateRoomId);
    co_await AddCancelButtonAsync();
    const auto join = co_await AddCloseButtonAsync(Text::Join, true);
    MarkAsCommitting(*join);
    // The text is read at the press, not when the popup opens. Spaces around the key are cut
    // before the conversion to half width. The key is not checked here; EnterAsync shows a failure
    // to the player.
    join->Button().OnClick().Subscribe(
        [this] { PrivateMultiMatchingPresenter::EnterAsync(ToHalfWidth(Trim(_keyInput->Text()))).Forget(); });
    co_await ZavPopupContentBase::ShowAsync();
}

// ---- the rooms of friends

void PrivateRoomInvitationListViewCell::Awake() {
    // This override replaces the base version, so the base has to be called for its own setup to
    // happen.
    SelectableListItemViewBase::Awake();
    AddSE(OnSelected());
}

void PrivateRoomInvitationListViewCell::UpdateData(const PrivateRoomInvitation& data) {
    _profileView->SetData(*data.UserProfile);
    _favoriteFriendIcon->SetActive(data.FriendStatus == FriendStatus::FavoriteFriend);
    _lastLoginLabel->SetText(DateTimeHelper::GetLastLoginString(data.UserProfile->LastLoginAt));
}

Task<> PrivateRoomInvitationListPopup::ShowAsync() {
    SetTitle(Text::SearchFriendRoom);
    _invitationListView->Initialize();
    _invitationListView->SetList(Invitations);
    _invitationListView->OnSelected().Subscribe([this](const PrivateRoomInvitation& room) {
        // EnterAsync takes the key by value, so the entry, which is not awaited, does not depend
        // on the list that is being hidden next.
        PrivateMultiMatchingPresenter::EnterAsync(room.RoomId).Forget();
        HideAsync().Forget();
    });
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
