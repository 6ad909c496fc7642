/*
 * Shares one playing sound among overlapping callers and stops it when the last handle is
 * released.
 */
#include "client/app/sound/CountingSound.h"

#include "client/app/sound/SoundPlayer.h"

namespace Zav {

Disposable PlayCountingSound() {
    // Weak, so that only the callers' handles keep the sound alive.
    static PerApplication<std::weak_ptr<Disposing>> running;
    auto sound = running->lock();
    if (!sound) {
        const Playback playback = SoundPlayer::SE().Play(OutgameSE::ValueChange, true);
        *running = sound = std::make_shared<Disposing>(Disposable([playback] { playback.Stop(); }));
    }
    return Disposable([sound]() mutable { sound.reset(); });
}

} // namespace Zav
