/*
 * Shows the announcements of new members and songs. Previews of these rewrite the saved record of
 * what has been seen before any module is loaded, while the one of an unlocked song names its song
 * directly. The animations are started without being awaited, so a preview's task ends while they
 * play.
 */
#include "client/data/saves/GachaSaveData.h"
#include "client/data/saves/NewReleaseSaveData.h"
#include "client/scenes/shops/announcements/MusicUnlockAnimationModule.h"
#include "client/scenes/shops/announcements/NewMemberAnimationModule.h"
#include "client/scenes/shops/announcements/NewReleaseAnimationModule.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

/// As after days without a visit, in which so many songs have come.
void MissSongs(int count) {
    auto saved = NewReleaseSaveData::Load();
    saved.CheckedLoginMusicIDs().clear();
    // The first `count` songs stay unmarked and the rest are marked as seen. With a count of 1 and
    // three songs, the test reads 1, 0, -1, so the last two are inserted; a count beyond the list
    // marks none.
    for (const auto& music : NewReleaseSaveData::ValidMusicMasters())
        if (count-- <= 0)
            saved.CheckedLoginMusicIDs().insert(music->Id);
    saved.Save();
}

Task<> AnnounceSongsAsync(int count) {
    MissSongs(count);
    const auto module = co_await SceneManager::LoadModuleAsync<NewReleaseAnimationModule>();
    module->PlayAnimationAsync().Forget();
}

} // namespace

PREVIEW(NewMembers) {
    auto saved = GachaSaveData::Load();
    saved.CheckedLoginGachaIDs.clear();
    saved.Save();
    const auto module = co_await SceneManager::LoadModuleAsync<NewMemberAnimationModule>();
    module->PlayAnimationAsync().Forget();
}

/// Shows nothing: the next home announces the song.
PREVIEW(MissedSong) {
    MissSongs(1);
    return Done();
}

PREVIEW(NewSongs) { return AnnounceSongsAsync(3); }

PREVIEW(ManyNewSongs) { return AnnounceSongsAsync(9); }

PREVIEW(UnlockedSong) {
    const auto module = co_await SceneManager::LoadModuleAsync<MusicUnlockAnimationModule>();
    module->PlayAsync(MusicMaster::Get(110003)).Forget();
}

} // namespace Zav
