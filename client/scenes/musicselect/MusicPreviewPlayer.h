#pragma once
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundPlayer.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// Plays the preview of the selected song once the selection has stopped changing. The newest request wins.
class MusicPreviewPlayer {
  public:
    static constexpr double RestSeconds = 0.5;

    /// Requests are cancelled with the owner.
    explicit MusicPreviewPlayer(Component& owner) : _canceller(owner) {}

    Task<> PlayNowAsync(MusicMaster::Row music) { return PlayPreviewAsync(std::move(music), _canceller.Token()); }
    void PlayAfterRest(MusicMaster::Row music) { PlayLaterAsync(std::move(music), _canceller.Token()).Forget(); }
    /// Plays the default music, for a list without songs.
    void PlayDefaultMusic() {
        Cancel();
        SoundPlayer::BGM().Play(std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName, 0, 0, 0);
    }
    /// Cancels a request that has not started to play.
    void Cancel() { _canceller.Cancel(); }

  private:
    static Task<> PlayLaterAsync(MusicMaster::Row music, CancellationToken token) {
        co_await Delay(RestSeconds, token);
        co_await PlayPreviewAsync(music, token);
    }

    Zarodor::AutoCancellationTokenSource _canceller;
};

} // namespace Zav
