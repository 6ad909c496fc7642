/*
 * Opens two popups about medleys, both filled with songs from the start of the master list. The
 * one that stores a medley also needs the player's club, which it requests from the service first.
 */
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/djbooth/MedleyEditListPopup.h"
#include "client/ui/music/MedleyNotOwnedPopup.h"
#include "shared/services/IDJBoothService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

// Keeps the order of the master list and skips lessons, which do not count: for 3 and a list of a
// lesson and four songs, it returns the first three songs. A shorter list gives fewer than asked.
std::vector<MusicMaster::Row> GetSongs(size_t count) {
    std::vector<MusicMaster::Row> songs;
    for (const auto& music : MusicMaster::GetList())
        if (songs.size() < count && !music->IsLesson())
            songs.push_back(music);
    return songs;
}

} // namespace

PREVIEW(MedleyNotOwnedPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<MedleyNotOwnedPopup>();
    co_await popup->AddCancelButtonAsync();
    popup->ShowAsync(GetSongs(3), DefinedGameTextType::Play).Forget();
}

/// As after a medley.
PREVIEW(StoreMedley) {
    auto club = co_await ApiClient::Create<IDJBoothService>().GetUserClubAsync(Player::Data()->Profile->Id);
    const auto popup = co_await PopupCreator::CreateAsync<MedleyEditListPopup>();
    popup->SetTitle(DefinedGameTextType::SetlistSave);
    std::vector<int> ids;
    for (const auto& music : GetSongs(4))
        ids.push_back(music->Id);
    // The club is moved into the shared pointer, so the local one must not be read after this.
    co_await popup->ShowAsync(std::make_shared<UserClubResponse>(std::move(club)), 0, ids);
}

} // namespace Zav
