/*
 * Runs the waiting room of a private room, which is created, entered by key or rejoined between
 * songs. Both InitializeAsync overloads choose between rejoining and connecting, then share
 * InvokeInitializeAsync, which joins first and wires the view afterwards. User changes and the
 * opening of the room lead to UpdateView, which decides what the host may press. The host's
 * actions run one at a time under _isBusy, and their results come back as room events rather than
 * as changes made on the spot.
 */
#include "client/scenes/multi/rooms/PrivateMultiMatchingPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/multi/rooms/EnterRoom.h"
#include "client/scenes/multi/rooms/PrivateRoomInvitePopup.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/friends/Blocks.h"
#include "engine/core/Disposable.h"
#include "engine/device/Clipboard.h"
#include "engine/storage/Folders.h"
#include "shared/services/IFriendService.h"
#include "shared/services/IMatchingService.h"

COMPONENT(Zav::PrivateMultiMatchingPresenter)

DEEP_LINK_TARGET(PrivateRoom, [](const Zav::DeepLinkData& link) {
    // A link takes the same way in as a typed key, so a failed entry is explained to the player in
    // the same manner.
    return Zav::PrivateMultiMatchingPresenter::EnterAsync(link.RoomKey);
})

namespace Zav {

using Text = DefinedGameTextType;

Task<> PrivateMultiMatchingPresenter::EnterAsync(std::string key) {
    co_await EnterRoomAsync(OpenScreenAsync<PrivateMultiMatchingPresenter>(key));
}

Task<> PrivateMultiMatchingPresenter::InitializeAsync(PrivateRoomRequest request) {
    // Room info that is still in the holder means that the player comes back from a song, so the
    // request is not used and no second room is created.
    return InvokeInitializeAsync(_holder->PrivateRoomInfo.has_value(),
                                 [this, request] { return _holder->CreatePrivateRoomAsync(request); });
}

Task<> PrivateMultiMatchingPresenter::InitializeAsync(std::string key) {
    // A link that waited for the end of a live leads to another room.
    return InvokeInitializeAsync(_holder->PrivateRoomInfo && _holder->PrivateRoomInfo->Key == key,
                                 [this, key] { return _holder->ConnectAsync(key); });
}

Task<> PrivateMultiMatchingPresenter::InvokeInitializeAsync(bool isReturning, ConnectRoomAction connect) {
    co_await LoadFanStatusAsync();
    // Either way must complete before the lines below, which dereference PrivateRoomInfo and
    // Master.
    co_await (isReturning ? _holder->ReJoinPrivateRoomAsync() : connect());
    if (isReturning)
        _links.Dispose(); // between two songs, a link may lead into the room of a friend
    _isRoomOpened = _holder->PrivateRoomInfo->IsOpened;
    _titleHeaderModule->UpdateData(Text::PrivateLive, _holder->Master->Name);
    // InvokeInitialize adds a handler of its own to the same stream, which fills the seats. This
    // one updates the buttons and the texts of the empty places.
    _holder->OnUserChanged().Subscribe([this] { UpdateView(); }).AddTo(*this);
    _inviteBotButtonText->SetText(ToText(Text::InviteBotButton));
    // Without a label the button is hidden altogether.
    _inviteBotButton->gameObject().SetActive(!_inviteBotButtonText->Text().empty());
    _holder->Receiver->OnPrivateRoomOpened()
        .Subscribe([this] {
            _isRoomOpened = true;
            UpdateView();
        })
        .AddTo(*this);
    BindButtons();
    ShowRoomKey();
    PlayMarquee(*_commentText, _holder->PrivateRoomInfo->Comment, DestroyToken());
    InvokeInitialize();
}

void PrivateMultiMatchingPresenter::BindButtons() {
    AddSE(_shareButton->OnClick()).Subscribe([this] { Share(); });
    AddSE(_copyRoomKeyButton->OnClick()).Subscribe([this] {
        Clipboard::SetText(_holder->PrivateRoomInfo->Key);
        Popup().ShowOkPopupAsync(Text::Copied).Forget();
    });
    // Only the host may do these, one at a time.
    const auto bind = [this](Button& button, Task<> (PrivateMultiMatchingPresenter::*action)()) {
        AddSE(button.OnClick()).Subscribe([this, action] {
            // The order matters: a tap that fails the first test must not set _isBusy, since
            // nothing would reset it. A tap during another action finds the flag already true and
            // stops here.
            if (!IsHostOfClosedRoom() || std::exchange(_isBusy, true))
                return;
            Hold([this, action](Held) -> Task<> {
                // Clears the flag however the action ends, by completing, returning early or
                // throwing. The pointer is tested first because the screen may be gone by then.
                const Disposing end = Disposable([self = Ptr<PrivateMultiMatchingPresenter>(*this)] {
                    if (self)
                        self->_isBusy = false;
                });
                co_await (this->*action)();
            }).Forget();
        });
    };
    bind(*_roomOpenButton, &PrivateMultiMatchingPresenter::OpenRoomAsync);
    bind(*_inviteFriendButton, &PrivateMultiMatchingPresenter::InviteFriendsAsync);
    bind(*_inviteBotButton, &PrivateMultiMatchingPresenter::StartAsync);
    _showRoomKeyButton->OnClick().Subscribe([this] {
        _isShowRoomKey = !_isShowRoomKey;
        ShowRoomKey();
    });
}

void PrivateMultiMatchingPresenter::UpdateView() {
    const bool isHost = _holder->IsRoomOwner();
    // A host alone in a closed room may share, invite friends and, unless the room is for fair
    // use, open it. Starting also needs a second user, and as long as anyone is still playing,
    // only sharing remains.
    const bool canAct = isHost && !_isRoomOpened && std::ranges::none_of(_holder->Users, &RoomUser::IsPlaying);
    _shareButton->SetInteractable(isHost);
    _inviteBotButton->SetInteractable(canAct && _holder->Users.size() > 1);
    _inviteFriendButton->SetInteractable(canAct);
    _roomOpenButton->SetInteractable(canAct && !_holder->PrivateRoomInfo->IsFairUse);
    _roomTypeText->SetText(ToText(_isRoomOpened ? Text::OpenedPrivateRoom : Text::Private));
    for (const Ptr<MultiMatchingUserView>& view : _userViews)
        view->SetMatchingText(DescribeEmptyPlace());
}

/// Nobody comes uninvited, so the places say how the song begins.
std::string PrivateMultiMatchingPresenter::DescribeEmptyPlace() const {
    // The order of the tests sets the priority: an open room says so even while somebody is still
    // playing. The limit of two users below matches the one for the start button in UpdateView.
    if (_isRoomOpened)
        return "Somebody will come";
    if (std::ranges::any_of(_holder->Users, &RoomUser::IsPlaying))
        return "Waiting for the others";
    if (_holder->Users.size() < 2)
        return "Invite somebody: the song needs two";
    return _holder->IsRoomOwner()
               ? Format("\"{0}\" begins, with stand-ins in the empty places", ToText(Text::InviteBotButton))
               : "The host can begin, with stand-ins in the empty places";
}

void PrivateMultiMatchingPresenter::ShowRoomKey() {
    // Called once at the start and again after each press of the show button, so the text and the
    // button's label change together.
    _roomKeyText->SetText(_isShowRoomKey ? _holder->PrivateRoomInfo->Key : ToText(Text::RoomKeyDefaultText));
    _showRoomKeyButtonText->SetText(ToText(_isShowRoomKey ? Text::HideRoomKey : Text::ShowRoomKey));
}

// ---- the host's actions

void PrivateMultiMatchingPresenter::Share() {
    // Checked again at the tap, as the button's state dates from the last UpdateView.
    if (!_holder->IsRoomOwner())
        return;
    const PrivateRoomInfo& room = *_holder->PrivateRoomInfo;
    auto banner = Folders::PersistentData() / _holder->Master->GetTexturePath();
    if (!exists(banner)) // its download has failed
        banner.clear();  // a screenshot takes its place
    SocialConnectorHelper::ShareWithScreenshotAsync(
        Text::SharePrivateRoom, DeepLinkManager::CreateQueryString(DeepLinkTarget::PrivateRoom, room.Key),
        std::move(banner), {Player::Data()->Profile->Nickname, room.Comment, _holder->Master->Description})
        .Forget();
}

Task<> PrivateMultiMatchingPresenter::OpenRoomAsync() {
    if (_holder->PrivateRoomInfo->RequiredRoomOpeningConfirmation) {
        const auto [isConfirmed, skipsNextTime] = co_await PrivateRoomOpenConfirmPopup::ConfirmPrivateRoomOpenAsync();
        // The popup may stay up for a while, and meanwhile the room may have been opened or the
        // host may have changed, so a yes alone is not enough.
        if (!isConfirmed || !IsHostOfClosedRoom())
            co_return;
        // Kept in the room info, so the choice holds for as long as the holder keeps that info.
        _holder->PrivateRoomInfo->RequiredRoomOpeningConfirmation = !skipsNextTime;
    }
    // The view is not changed here; OnPrivateRoomOpened sets _isRoomOpened and refreshes it for
    // host and guests alike.
    co_await OrShowErrorAsync(_holder->Client->OpenPrivateRoomToPublicAsync());
}

Task<> PrivateMultiMatchingPresenter::InviteFriendsAsync() {
    const auto friends = co_await OrShowErrorAsync(ApiClient::Create<IFriendService>().GetFriendListAsync(0));
    // An empty result means that the call failed and the error has been shown, which differs from
    // a list without friends.
    if (!friends)
        co_return;
    std::vector<PrivateRoomInvitableUserModel> models;
    // Entries with another status are dropped. Blocked friends stay in the list with a flag, so
    // the popup can treat them differently.
    for (const FriendProfile& profile : *friends)
        if (profile.Status == FriendStatus::Friend || profile.Status == FriendStatus::FavoriteFriend)
            models.push_back({profile, Blocks::IsBlocked(profile.Profile->Id, BlockStatus::MatchMaking)});
    if (models.empty())
        co_return co_await Popup().ShowOkPopupAsync(Text::FriendNotExists);
    const auto popup = co_await PopupCreator::CreateAsync<PrivateRoomInvitePopup>();
    popup->SetTitle("Invite friends");
    // The list and the handler are in place before the popup is shown.
    popup->Friends = std::move(models);
    popup->OnInviteDecided()
        .Subscribe([this](const std::vector<int64_t>& userIds) { SendInvitationsAsync(userIds).Forget(); })
        .AddTo(*this);
    co_await popup->ShowAsync();
}

// Takes the ids by value, because the caller does not wait and its reference may end before the
// call does. An empty selection sends nothing and shows no message.
Task<> PrivateMultiMatchingPresenter::SendInvitationsAsync(std::vector<int64_t> userIds) {
    if (!userIds.empty() && co_await OrShowErrorAsync(ApiClient::Create<IMatchingService>().InvitePrivateRoomAsync(
                                userIds, _holder->PrivateRoomInfo->Key)))
        co_await Popup().ShowOkPopupAsync(Text::SentPrivateRoomInvite);
}

Task<> PrivateMultiMatchingPresenter::StartAsync() {
    // Only sends the request. The move to the songs waits for OnBeginMusicSelect, as it does in a
    // public room.
    co_await OrShowErrorAsync(_holder->Client->SendStartMultiPlayAsync());
}

} // namespace Zav
