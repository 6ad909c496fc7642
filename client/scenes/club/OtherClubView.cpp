/*
 * Fills the controls of another player's club from that player's response and connects them to
 * popups and screens. Most handlers need only the owner's id, which they capture by value. Sending
 * a like is the one action here that changes the view afterwards: it swaps the button for the done
 * image once the server has accepted the call.
 */
#include "client/scenes/club/OtherClubView.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/club/LikeListPopUp.h"
#include "client/scenes/club/djbooth/MedleyView.h"
#include "client/scenes/club/guestbook/GuestBookPresenter.h"
#include "client/scenes/shops/MusicShopPresenter.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/club/ClubVisitPopup.h"
#include "client/ui/controls/NumberBadge.h"
#include "client/ui/profile/ProfileView.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/services/IHomeService.h"

COMPONENT(Zav::OtherClubView)

namespace Zav {

void OtherClubView::Initialize(std::shared_ptr<const UserClubResponse> data, bool isSharedSetList) {
    const int64_t ownerId = data->Profile->Id;
    AddSE(_visitButton->OnClick()).Subscribe([] { ClubVisitPopup::OpenAsync().Forget(); });

    // The button and the image depend on two different values, so for a value other than Available
    // and IsAlreadyLike both stay hidden.
    _likeButton->gameObject().SetActive(data->LikeAvailable == LikeAvailable::Available);
    _likeDoneImage->SetActive(data->LikeAvailable == LikeAvailable::IsAlreadyLike);
    AddSE(_likeButton->OnClick()).Subscribe([this, ownerId] { InvokeSendLikeAsync(ownerId).Forget(); });
    _ownLikeListBadge->SetUp(NotificationType::Like);
    // The popup lists the player's own likes, not the owner's. The owner's id only removes the
    // visit button from entries for the club that is already displayed.
    SetShowPopup<LikeListPopUp>(AddSE(_ownLikeListButton->OnClick()),
                                [ownerId](LikeListPopUp& popup) { return popup.ShowAsync(ownerId); });

    _shopButton->SetInteractable(data->GiftingEnabled);
    SetLoadScene<MusicShopPresenter>(AddSE(_shopButton->OnClick()), [ownerId](MusicShopPresenter& screen) {
        return screen.InitializeAsync(ownerId, 0);
    });
    SetLoadScene<GuestBookPresenter>(AddSE(_guestBookButton->OnClick()),
                                     [ownerId](GuestBookPresenter& screen) { return screen.InitializeAsync(ownerId); });
    // Capturing the shared pointer keeps the response alive for as long as this handler exists, as
    // the view has no field for it.
    AddSE(_itemListButton->OnClick()).Subscribe([data] {
        ClubItemListPopUp::ShowItemsAsync(
            Format(DefinedGameTextType::ClubItemList, Zarodor::Extensions::UnableRichText(data->Profile->Nickname)),
            data->Club.Items)
            .Forget();
    });

    _profile->SetData(*data->Profile);
    _medleyView->Initialize(*data, isSharedSetList);
}

Task<> OtherClubView::InvokeSendLikeAsync(int64_t userId) {
    // On failure the like button stays as it was, so the player can try again. LimitExceed gets
    // its own message, that a like has already been sent today.
    if (!co_await OrShowErrorAsync(ApiClient::Create<IHomeService>().SendLikeAsync(userId, LikeCategory::DjBooth),
                                   {{ApiStatusCode::LimitExceed, DefinedGameTextType::SentLikeToday}}))
        co_return;
    // Gives the same state that Initialize shows for IsAlreadyLike, without loading the club
    // again.
    _likeButton->gameObject().SetActive(false);
    _likeDoneImage->SetActive(true);
}

} // namespace Zav
