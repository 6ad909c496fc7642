/*
 * Sends a song as a gift, either to a friend picked from a list or straight to the user given to
 * the button. Both ways meet in ConfirmPresentAsync, which loads the receiver's profile, closes
 * the detail popup and opens the confirmation, whose callback starts PresentAsync. From there the
 * flow works on copies of order and profile, because the popups it came from may be gone.
 * SendAsync calls the server and lets errors pass to PresentAsync, which explains refusals.
 */
#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/ui/friends/FriendSelectPopup.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "client/ui/music/shop/MusicShopGiftPopups.h"
#include "engine/core/Finally.h"
#include "framework/extensions/StringExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IFriendService.h"
#include "shared/services/IMusicService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr double LeastSendingSeconds = 1.5;

/// Whether the recipient cannot receive the song. In that case nothing was paid.
bool IsRefused(const RpcException& error) {
    return error.Is(ApiStatusCode::LimitExceed) || error.Is(ApiStatusCode::UserAccessDisabled) ||
           error.Is(ApiStatusCode::PresentAlreadyExists);
}

// A receiver who has gifting disabled gets the usual label, but on a button that cannot be
// pressed. Only owning the song changes the text.
void ShowWhetherSelectable(Button& button, const FriendProfile& receiver) {
    button.SetInteractable(!receiver.MusicOwned && receiver.GiftingEnabled);
    if (const auto label = button.GetComponentInChildren<Label>(true))
        label->SetText(ToText(receiver.MusicOwned ? Text::AlreadyObtained : Text::Confirm));
}

// Accepts a pointer whose popup is already gone, so callers need no test of their own.
void Close(const Ptr<ZavPopupContentBase>& popup) {
    if (popup)
        popup->HideAsync().Forget();
}

} // namespace

Task<> MusicDetailPopup::CreatePresentButtonAsync(int64_t userId) {
    const auto [stock, clicks] =
        co_await CreateButtonAsync(ToText(Text::SendGift), GetPresentStockId(_order.music->Category));
    clicks.Subscribe([this, userId] {
        // The player's own id means that no receiver is known yet, so the friend list opens first.
        if (userId == Player::Data()->Profile->Id)
            ChooseReceiverAsync().Forget();
        else
            ConfirmPresentAsync(this, _order, userId).Forget();
    });
}

Task<> MusicDetailPopup::ChooseReceiverAsync() {
    // The callbacks hold pointers that can be tested and a copy of the order instead of using
    // this, because the detail popup may be closed while the list is still in use.
    const auto choose = [self = Ptr<MusicDetailPopup>(this), order = _order](FriendSelectPopup& popup) {
        const Ptr<FriendSelectPopup> friends = popup;
        friends->SetTitle(Text::GiftReceiverSelect);
        FriendListContext context;
        context.OnSelectedAsync = [=](int64_t userId) { return SelectReceiverAsync(self, friends, order, userId); };
        context.UpdateSelectButton = ShowWhetherSelectable;
        context.OnLoadUserProfile = [=] {
            Close(self);
            Close(friends);
        };
        context.TargetMusicId = order.music->Id;
        return friends->ShowAsync(std::move(context));
    };
    return WithPopupAsync<FriendSelectPopup>(choose);
}

Task<> MusicDetailPopup::SelectReceiverAsync(Ptr<MusicDetailPopup> popup, Ptr<FriendSelectPopup> friends, Order order,
                                             int64_t receiverId) {
    co_await ConfirmPresentAsync(popup, order, receiverId);
    // The list may have been closed during the confirmation step, for instance by
    // OnLoadUserProfile.
    if (friends)
        co_await friends->HideAsync();
}

Task<> MusicDetailPopup::ConfirmPresentAsync(Ptr<MusicDetailPopup> popup, Order order, int64_t receiverId) {
    // Held until the coroutine ends, so that input stays blocked during the profile request and
    // while the confirmation opens.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const auto detail = co_await ApiClient::Create<IFriendService>().GetUserDetailProfileAsync(receiverId);
    Close(popup);
    co_await ShowPopupAsync<MusicShopGiftConfirmPopup>(
        order.music, StockMaster::Get(GetPresentStockId(order.music->Category)), *detail.Profile,
        [order, receiver = *detail.Profile](int stampId) { PresentAsync(order, receiver, stampId).Forget(); });
}

Task<> MusicDetailPopup::PresentAsync(Order order, UserProfile receiver, int stampId) {
    const std::string nickname = Zarodor::Extensions::UnableRichText(receiver.Nickname);
    const auto explainRefusal = [=](Held) -> Task<> {
        co_await Popup(Text::SendGiftError)
            .ShowOkPopupAsync(Format(Text::GiftPurchaseCanceledDueToAlreadyOwned, nickname, order.music->Name));
        // An empty report tells the order that nobody received the song; success reports the
        // receiver's id instead.
        order.Report({});
    };
    co_await OnError<RpcException>(SendAsync(order, receiver, stampId), [=](const RpcException& error) {
        return IsRefused(error) ? engine::Hold(explainRefusal) : Done();
    });
    co_await Popup(Text::SendGiftComplete).ShowOkPopupAsync(Format(Text::GiftSentTo, nickname));
    order.Report(receiver.Id);
}

Task<> MusicDetailPopup::SendAsync(Order order, UserProfile receiver, int stampId) {
    const auto sending = co_await PopupCreator::CreateAsync<MusicShopSendGiftPopup>();
    // Closes the popup on every way out, including an exception from the server call. Without it a
    // failure would leave a popup without buttons on the screen.
    const Disposing close{Disposable([sending] { Close(sending); })};
    co_await sending->ShowAsync(*Player::Data()->Profile, receiver);
    const double start = Time::Now();
    Player::UpdateStocks(co_await ApiClient::Create<IMusicService>().PresentMusicAsync(
        {.TargetUserId = receiver.Id, .MusicId = order.music->Id, .StampId = stampId}));
    // Keeps the animation visible for a minimum time. A call of 0.4 seconds is followed by a wait
    // of 1.1, while one of 2 seconds gives a negative rest, which becomes 0.
    co_await Delay(std::max(0.0, start + LeastSendingSeconds - Time::Now()));
}

} // namespace Zav
