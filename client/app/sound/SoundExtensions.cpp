#include "client/app/sound/SoundExtensions.h"

#include "client/data/options/Option.h"
#include "engine/core/Tween.h"

namespace Zav {

Task<> StartVolumeFadeAsync(Zarodor::Sound::BGMPlayer& player, float from, float to, float duration) {
    static PerApplication<Tween> running; // a new fade replaces it
    running->Stop();
    running = Tween::Between<float>(from, to, duration, [&player](float volume) {
                  player.SetVolume(volume);
              }).SetEase(Ease::Linear);
    return running->Wait();
}

Task<> StartVolumeFadeAsync(Zarodor::Sound::BGMPlayer& player, float to, float duration) {
    return StartVolumeFadeAsync(player, Option::Current().Volumes[0], to, duration);
}

} // namespace Zav
