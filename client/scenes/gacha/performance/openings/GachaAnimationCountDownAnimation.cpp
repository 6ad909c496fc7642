/*
 * Plays a countdown whose timeline calls back to start the card flares, change the flare's hue,
 * silence the music and play the shutdown sound. SetRarityIds belongs before PlayAsync, since the
 * timeline may ask for the circular flare at any point of the run.
 */
#include "client/scenes/gacha/performance/openings/GachaAnimationCountDownAnimation.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"
#include "client/scenes/gacha/performance/stagecraft/GachaCircularFlare.h"
#include "engine/core/Hue.h"

COMPONENT(Zav::GachaAnimationCountDownAnimation)
ANIMATION_EVENT(Zav::GachaAnimationCountDownAnimation, PlayCircularFlare)
ANIMATION_EVENT(Zav::GachaAnimationCountDownAnimation, ChangeFlareColor)
ANIMATION_EVENT(Zav::GachaAnimationCountDownAnimation, StopBGM)
ANIMATION_EVENT(Zav::GachaAnimationCountDownAnimation, PlaySEShutdown)

namespace Zav {

void GachaAnimationCountDownAnimation::SetRarityIds(std::vector<int> rarityIds) {
    if (rarityIds.size() > 2)
        _circularFlare->Initialize(std::move(rarityIds));
}

Task<> GachaAnimationCountDownAnimation::PlayAsync(CancellationToken token) {
    // The mute state is set before the base class starts the timeline, so the track is right from
    // the first frame.
    _director->SetMuted(ToRainbowTrackName, !_isRainbow);
    return GachaAnimationCommonPlayable::PlayAsync(std::move(token));
}

Ptr<GachaAnimationPostEffect> GachaAnimationCountDownAnimation::PostEffect() const { return _effect; }

// A timeline event cannot wait, so the flare runs on its own beside the countdown.
void GachaAnimationCountDownAnimation::PlayCircularFlare() { _circularFlare->PlayAsync().Forget(); }
// The music is turned down to 0, not stopped, and nothing in this class raises the volume again.
void GachaAnimationCountDownAnimation::StopBGM() { SoundPlayer::BGM().SetVolume(0); }
void GachaAnimationCountDownAnimation::ChangeFlareColor() { _flare->SetColorHue(HueOf(_flareColorAfter)); }
void GachaAnimationCountDownAnimation::PlaySEShutdown() { SoundPlayer::SE().Play(OutgameSE::GachaShutdown); }

} // namespace Zav
