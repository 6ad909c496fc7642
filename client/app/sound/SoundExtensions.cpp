/*
 * Fades music volume with one tween that the whole application shares, so a new fade stops the
 * running one even if that belongs to another player.
 */
#include "client/app/sound/SoundExtensions.h"

#include "engine/core/Tween.h"

namespace Zav {

Task<> StartVolumeFadeAsync(Zarodor::Sound::BGMPlayer& player, float from, float to, float duration) {
    static PerApplication<Tween> running; // a new fade replaces it
    running->Stop();
    player.SetVolume(from);
    // The callback holds the player by reference, so the player must outlive the fade.
    running = Tween::Between<float>(from, to, duration, [&player, last = from](float volume) mutable {
                  if (player.Volume() == last) // else a screen has set its own
                      player.SetVolume(last = volume);
              }).SetEase(Ease::Linear);
    return running->Wait();
}

Task<> StartVolumeFadeAsync(Zarodor::Sound::BGMPlayer& player, float to, float duration) {
    return StartVolumeFadeAsync(player, player.Volume(), to, duration);
}

} // namespace Zav
