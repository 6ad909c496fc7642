/*
 * Counts overlapping pauses, so that ending one leaves the music paused while another lives.
 */
#include "client/app/sound/MusicPause.h"

#include "client/app/sound/SoundPlayer.h"

namespace Zav {

MusicPause::MusicPause() {
    ++_count;
    SoundPlayer::BGM().TogglePause(true);
}

MusicPause::~MusicPause() {
    --_count;
    SoundPlayer::BGM().TogglePause(IsActive());
}

} // namespace Zav
