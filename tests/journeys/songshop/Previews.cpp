/*
 * Shows the music shop opened for a friend, and the popups about songs received. The shop and the
 * popup that names a giver share one friend id; the other popups for a single song pass a null
 * profile and 0 instead.
 */
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/shops/MusicShopPresenter.h"
#include "client/scenes/shops/music/MusicPresentInfoPopup.h"
#include "shared/services/IFriendService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

constexpr int64_t FriendId = 100'000'005;

} // namespace

PREVIEW(FriendMusicShop) {
    // The lambda hands the friend's id to the shop while the scene is being loaded.
    co_await SceneManager::LoadSceneAsync<MusicShopPresenter>(
        [](MusicShopPresenter& shop) { return shop.InitializeAsync(FriendId); });
}

PREVIEW(SongFromFriend) {
    const auto user = co_await ApiClient::Create<IFriendService>().GetUserDetailProfileAsync(FriendId);
    const auto popup = co_await PopupCreator::CreateAsync<MusicPresentInfoPopup>();
    co_await popup->ShowAsync(220002, user.Profile, 2);
}

PREVIEW(SongFromUnit) {
    const auto popup = co_await PopupCreator::CreateAsync<MusicPresentInfoPopup>();
    co_await popup->ShowAsync(220001, nullptr, 0);
}

// Differs from SongFromUnit in the song id alone, so whatever looks different on the popup comes
// from the song.
PREVIEW(SongFromGame) {
    const auto popup = co_await PopupCreator::CreateAsync<MusicPresentInfoPopup>();
    co_await popup->ShowAsync(330001, nullptr, 0);
}

PREVIEW(SongsFromGame) {
    const auto popup = co_await PopupCreator::CreateAsync<MusicsPresentInfoPopup>();
    co_await popup->ShowAsync({220001, 220002, 330001, 440002, 550001});
}

} // namespace Zav
