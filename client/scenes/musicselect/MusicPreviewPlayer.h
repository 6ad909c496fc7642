#pragma once
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundPlayer.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// Plays the preview of the song on which a list's selection comes to rest. The newest request wins.
class MusicPreviewPlayer {
  public:
    static constexpr double RestSeconds = 0.5;

    /// Requests end with the owner.
    explicit MusicPreviewPlayer(Component& owner) : _canceller(owner) {}

    Task<> PlayNowAsync(MusicMaster::Row music) { return PlayPreviewAsync(std::move(music), _canceller.Token()); }
    void PlayAfterRest(MusicMaster::Row music) { PlayLaterAsync(std::move(music), _canceller.Token()).Forget(); }
    /// For a list without songs.
    void PlayDefaultMusic() {
        Cancel();
        SoundPlayer::BGM().Play(std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName, 0, 0, 0);
    }
    /// Drops a request that has not begun to play.
    void Cancel() { _canceller.Cancel(); }

  private:
    static Task<> PlayLaterAsync(MusicMaster::Row music, CancellationToken token) {
        co_await Delay(RestSeconds, token);
        co_await PlayPreviewAsync(music, token);
    }

    Zarodor::AutoCancellationTokenSource _canceller;
};

} // namespace Zav
