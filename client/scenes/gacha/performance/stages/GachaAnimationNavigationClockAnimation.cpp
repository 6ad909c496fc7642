/*
 * Runs three timelines in a row, logo, clock and silhouette, while the background music is faded
 * out before the first and back in before the third. SetData has to come first, as it hands over
 * the colours, images, voice and message. Signals from the timelines start the ticking and the
 * spoken message; after the message comes the fade-out, then Finish. PlayAsync waits for the end
 * of the stage or a cancelled token and then resets what the signals and the last timeline left
 * behind.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationNavigationClockAnimation.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/stages/FadeOuts.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversaryFlavorText.h"
#include "client/scenes/gacha/performance/stages/StageColors.h"
#include "engine/core/Hue.h"
#include "engine/draw/Screen.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaAnimationNavigationClockAnimation)
ANIMATION_EVENT(Zav::GachaAnimationNavigationClockAnimation, PlayClockTick)
ANIMATION_EVENT(Zav::GachaAnimationNavigationClockAnimation, PlayVoiceForSignal)

namespace Zav {

// Stops and rewinds the timeline and disables its canvases. The director's object keeps its active
// state here, even with _disableOnStop.
void GachaAnimationNavigationClockAnimation::Player::Reset() {
    if (_director) {
        _director->Stop();
        _director->SetTime(0);
    }
    for (const Ptr<Canvas>& canvas : _canvasList)
        canvas->SetEnabled(false);
}

Task<> GachaAnimationNavigationClockAnimation::Player::PlayAsync(CancellationToken token) const {
    // The task works on its own copy of the player, so a run that nobody awaits does not read the
    // component's members later.
    return engine::Hold([player = *this, token](Held) -> Task<> {
        const auto show = [&](bool isShown) {
            for (const Ptr<Canvas>& canvas : player._canvasList)
                canvas->SetEnabled(isShown);
            if (player._disableOnStop)
                player._director->gameObject().SetActive(isShown);
        };
        show(true);
        player._director->SetTime(0);
        try {
            co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*player._director, token);
        } catch (const OperationCanceled&) {
        }
        // Reached after a cancellation too, because the exception ends above. The caller therefore
        // goes on to its next timeline instead of being unwound.
        Zarodor::Extensions::Skip(*player._director);
        show(false);
    });
}

void GachaAnimationNavigationClockAnimation::Awake() {
    for (Player* player : {&_logoAnimation, &_clockAnimation, &_silhouetteAnimation})
        player->Reset();
}

void GachaAnimationNavigationClockAnimation::FitWorldCanvas() {
    // The width is the height times the screen's aspect ratio, capped at WideLimit. With a height
    // of 1080, a 1920x1080 screen gives 1920, and a 3000x1080 screen gives 2380 instead of 3000.
    const float height = _worldCanvas->Size().y;
    const float aspect = Screen::Size().x / Screen::Size().y;
    Zarodor::Extensions::SetSizeDeltaX(*_worldCanvas, std::min(aspect, WideLimit) * height);
}

void GachaAnimationNavigationClockAnimation::OnDisable() {
    SpeakingStage::OnDisable();
    _clockTick.Cancel();
    // The flag is set only between the two fades of PlayAsync, so the music is brought back here
    // just when the stage is disabled in that span, and only once.
    if (std::exchange(_isMusicQuiet, false))
        StartVolumeFadeAsync(SoundPlayer::BGM(), 1, 1).Forget();
}

void GachaAnimationNavigationClockAnimation::SetData(std::shared_ptr<GachaAnimationModel> model,
                                                     std::shared_ptr<std::vector<Playback>> sePlaybacks) {
    _sePlaybacks = std::move(sePlaybacks);
    const auto master = model->Card()->Master();
    const Color color = CharacterColorOf(*master->Character()).value_or(DefaultCharacterColor);
    for (const auto& flare : _flares)
        flare->SetColorHue(HueOf(color));
    for (const Ptr<RawImage>& image : _charaColorImages)
        image->OwnMaterial().SetColor("_RGBMulColor", color);
    for (const Ptr<RawImage>& image : _charaImages)
        image->SetTexture(model->CharaTransparent());
    for (const Ptr<ParticleSystem>& particles : _coloredParticle)
        SetStartColorRGB(*particles, color);
    _voiceAcb = model->Acb();
    SetFlavorText(master->GachaMessage);
}

void GachaAnimationNavigationClockAnimation::SetFlavorText(std::string flavorText) {
    _flavor->SetFlavorText(std::move(flavorText));
}

Task<> GachaAnimationNavigationClockAnimation::PlayAsync(CancellationToken token) {
    BeginSpeaking();
    _isMusicQuiet = true;
    StartVolumeFadeAsync(SoundPlayer::BGM(), 0, 1).Forget();
    co_await _logoAnimation.PlayAsync(token);
    co_await _clockAnimation.PlayAsync(token);
    // Cleared before the fade starts, so that a later OnDisable does not begin a second one.
    _isMusicQuiet = false;
    StartVolumeFadeAsync(SoundPlayer::BGM(), 1, token.IsCanceled() ? 1 : 0.5f).Forget();
    // Not awaited, so that the canvas can be fitted while the timeline runs and the stage's own
    // end is awaited below.
    _silhouetteAnimation.PlayAsync(token).Forget();
    FitWorldCanvas(); // the canvas has its final size only while it is active

    co_await WaitUntilFinished(_silhouetteAnimation._director, token);

    _clockTick.Cancel();
    if (token.IsCanceled()) {
        Silence();
        if (_sePlaybacks)
            for (const Playback& playback : *_sePlaybacks)
                playback.Stop();
        SoundPlayer::SE().Play(OutgameSE::GachaCardGet4);
    }
    // The silhouette's task was not awaited, so its director and canvases are put back here.
    _silhouetteAnimation.Reset();
    _fadeOut->gameObject().SetActive(false);
}

void GachaAnimationNavigationClockAnimation::PlayVoiceForSignal() { SpeakAndFadeOutAsync().Forget(); }

Task<> GachaAnimationNavigationClockAnimation::SpeakAndFadeOutAsync() {
    // Held until the coroutine returns, on the early return as well.
    const Speaking speaking(*this);
    const bool isSpoken = co_await SpeakAsync(_flavor);
    // The ticking ends whether or not the message was spoken to its end; only a spoken message
    // leads to the fade-out and Finish.
    _clockTick.Cancel();
    if (!isSpoken)
        co_return;
    _fadeOut->gameObject().SetActive(true);
    // The empty token means that a skip does not cancel the fade-out itself; PlayAsync deactivates
    // its object instead.
    co_await _fadeOut->PlayAsync({});
    Finish();
}

void GachaAnimationNavigationClockAnimation::PlayClockTick() { TickAsync().Forget(); }

// Plays the right sound first, then alternates with the left one a second apart. The loop has no
// exit of its own: it ends through the token in Delay once _clockTick is cancelled.
Task<> GachaAnimationNavigationClockAnimation::TickAsync() {
    const CurrentPlay::Run run = _clockTick.Begin();
    for (bool isLeft = false;; isLeft = !isLeft) {
        SoundPlayer::SE().Play(isLeft ? OutgameSE::GachaNVcard_clock_L : OutgameSE::GachaNVcard_clock_R);
        co_await Delay(1, run.token);
    }
}

} // namespace Zav
