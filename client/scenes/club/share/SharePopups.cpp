/*
 * Two popups that preview a rendered ShareView and share it as an image file. Both end in
 * ShareAsync, which saves the picture, opens the share dialog, reports the mission and closes the
 * popup. The set list popup gets a finished view from OpenAsync, which also destroys it. The club
 * popup fetches the published set list, furnishes the room with the player's own club for the
 * picture, and cleans up both in OnDestroy.
 */
#include "client/scenes/club/share/SharePopups.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/draw/RenderTexture.h"
#include "engine/storage/Folders.h"
#include "framework/input/InputBlockController.h"
#include "shared/player/UserClubResponse.h"
#include "shared/services/IDJBoothService.h"
#include "shared/services/IMissionService.h"

COMPONENT(Zav::SetlistSharePopup)
COMPONENT(Zav::ClubSharePopup)

namespace Zav {
namespace {

// What differs between the two ways to share: the name of the saved file, the text of the post,
// and the mission that it counts for.
struct ShareKind {
    std::string_view file;
    DefinedGameTextType text;
    MissionTarget mission;
};
constexpr ShareKind Setlist{"setlist.png", DefinedGameTextType::ShareSetlist, MissionTarget::ShareSetList};
constexpr ShareKind OwnClub{"clubshare.png", DefinedGameTextType::ShareCustomizeClub, MissionTarget::ShareClub};

/// Saves the rendered image, opens the share dialog, and reports it for missions.
Task<> ShareAsync(Ptr<FullScreenPopupContentBase> popup, Ptr<ShareView> view, ShareKind kind, std::string name) {
    // Held until the end of this task, so that the button cannot start a second share while the
    // file is being written.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const auto file = Folders::PersistentData() / kind.file;
    {
        const Ptr<GameObject> copyright = view->CopyrightObject;
        copyright->SetActive(true);
        // Hides the notice again at the end of this block, even if waiting or saving throws. The
        // object may have been destroyed by then, hence the check.
        const Disposing hide = Disposable([copyright] {
            if (copyright)
                copyright->SetActive(false);
        });
        // The notice has only just been activated. It needs a layout pass and then a drawn frame
        // before it is part of the picture.
        co_await AfterLayout(view->DestroyToken());
        co_await NextFrame(view->DestroyToken());
        co_await SaveFile(*view->Picture(), file);
    }
    // Not awaited, so the mission is reported without waiting for the outcome of the dialog.
    SocialConnectorHelper::ShareWithScreenshotAsync(kind.text, DeepLinkManager::CreateQueryString(DeepLinkTarget::Club),
                                                    file, {Player::Data()->Profile->Nickname, std::move(name)})
        .Forget();
    co_await ApiClient::Create<IMissionService>().ProcessMissionAsync({kind.mission});
    // The popup may have been closed while the request was running.
    if (popup)
        popup->HideAsync().Forget();
}

/// Sets up the player's own club, whatever the screen shows.
Task<> FurnishOwnClubAsync() {
    const auto club = co_await ClubBackgroundModule::GetInstanceAsync();
    co_await club->SetAsync({}, nullptr);
}

} // namespace

// ---- sharing a set list

Task<> SetlistSharePopup::OpenAsync(DJBoothMedley medley) {
    auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // a second tap would open another one
    const Ptr<ShareView> picture = co_await ShareView::RenderAsync(medley, false);
    // OpenAsync owns the picture. It is destroyed when this task ends, whether the popup was
    // closed or something above failed, and so it outlives the preview that uses it.
    const Disposing end = Disposable([picture] {
        if (picture)
            picture->gameObject().Destroy();
    });
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<SetlistSharePopup>();
    popup->SetTitle(DefinedGameTextType::SetlistShare);
    co_await popup->ShowAsync(medley.Title, picture);
    // The popup is visible now and needs input itself. Keeping the block during the wait below
    // would make it impossible to close.
    block.Dispose();
    co_await popup->WaitHideAsync();
}

Task<> SetlistSharePopup::ShowAsync(std::string setlistName, Ptr<ShareView> shareViewObject) {
    _preview->SetTexture(shareViewObject->Picture());
    AddSE(_shareButton->OnClick()).Subscribe([this, setlistName, shareViewObject] {
        ShareAsync(this, shareViewObject, Setlist, setlistName).Forget();
    });
    co_await ShowAsync(true, 0.f);
}

// ---- sharing the club

Task<> ClubSharePopup::ShowAsync() {
    const UserClubResponse club =
        co_await ApiClient::Create<IDJBoothService>().GetUserClubAsync(Player::Data()->Profile->Id);
    const auto published = std::ranges::find_if(club.Medleys, &DJBoothMedley::IsActive);
    // The check for the end must come first, because there may be no active set list to look at.
    if (published == club.Medleys.end() || !published->IsValidMedley(DateTimeHelper::Now())) {
        Popup().ShowOkPopupAsync(DefinedGameTextType::CannotShareSetlist).Forget();
        HideAsync().Forget();
        co_return;
    }
    // A copy, because the button's handler needs it after this task and its response are gone.
    const DJBoothMedley medley = *published;
    // Set before the room is touched, so that OnDestroy also restores it when furnishing or
    // rendering fails halfway.
    _hasChangedRoom = true;
    co_await FurnishOwnClubAsync();
    _shareView = co_await ShareView::RenderAsync(medley, true);
    _preview->SetTexture(_shareView->Picture());

    AddSE(_shareButton->OnClick()).Subscribe([this, medley] {
        // Checked again on each press, since the set list may have become invalid while the popup
        // was open.
        if (medley.IsValidMedley(DateTimeHelper::Now()))
            ShareAsync(this, _shareView, OwnClub, Player::Data()->ClubDecks.at(Player::Data()->ClubVisualDeckId).Name)
                .Forget();
        else
            Popup().ShowOkPopupAsync(DefinedGameTextType::CannotShareClub).Forget();
    });
    AddSE(_closeButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { HideAsync().Forget(); });
    SetTitleActive(false);
    FullScreenPopupContentBase::ShowAsync(false, 0.f).Forget();
    AndroidBackKey::RegisterClickCallback(_closeButton);
}

void ClubSharePopup::OnDestroy() {
    // Null if the popup was closed before the picture was rendered, for example because no set
    // list could be shared.
    if (_shareView)
        _shareView->gameObject().Destroy();
    // The popup can also be opened by a link from other screens. The room is furnished again only
    // if the club is the current scene and this popup has really changed it.
    if (auto* club = dynamic_cast<ClubPresenter*>(SceneManager::CurrentScene().Get()); club && _hasChangedRoom)
        club->FurnishAsync().Forget();
}

} // namespace Zav

HREF_TARGET(Popup, "ClubSharePopup", [](const Zav::HrefValue&) { return Zav::ShowPopupAsync<Zav::ClubSharePopup>(); })
