/*
 * Lets a song's preview or another sample borrow the background music player, and restores the
 * earlier music afterwards.
 */
#include "client/app/sound/MusicPreview.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/data/Term.h"

namespace Zav {

Task<> PlayPreviewAsync(MusicMaster::Row music, CancellationToken token) {
    constexpr int PreviewCue = 1;
    if (!IsValidTerm(*music))
        co_return;
    // Set before the wait, so even a cancelled preview leaves its song here until
    // `ForgetEndedPreview` compares it with the player.
    SoundPlayer::CurrentPreviewMusicMaster = music;
    co_await NextFrame(); // scrolling through songs starts and cancels many previews
    if (!token.IsCanceled())
        SoundPlayer::BGM().Play(music->MusicFileName(), PreviewCue, 0, 0);
}

void ForgetEndedPreview() {
    const auto& player = SoundPlayer::BGM();
    auto& preview = *SoundPlayer::CurrentPreviewMusicMaster;
    if (preview && (player.IsStopped() || preview->MusicFileName() != player.CurrentCue().SheetName))
        preview = nullptr;
}

void EndSample(const Zarodor::Sound::BGMPlayer::CueInfo& before, bool wasPlaying) {
    auto& player = SoundPlayer::BGM();
    if (wasPlaying) {
        player.Play(before, 0);
        return;
    }
    // Playing and stopping makes `before` the player's latest cue again; the interruption is held
    // until the function returns, after the stop.
    const Disposing silence = player.Interrupt();
    player.Play(before, 0);
    player.Stop();
}

} // namespace Zav
