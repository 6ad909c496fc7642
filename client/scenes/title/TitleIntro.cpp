/*
 * Runs the two layers that come before the title: logos with voice lines, then a movie that can be
 * skipped. Both are coroutines whose waits end when their component is destroyed. The logo layer
 * hands its voice player to the caller, and the movie layer completes before its last fade has
 * ended, so the caller can already build the next screen beneath it.
 */
#include "client/scenes/title/TitleIntro.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/options/Option.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/storage/Folders.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::SplashScreen)
COMPONENT(Zav::OpeningMoviePlayer)

namespace Zav {

using Zarodor::Sound::VoicePlayer;

Task<std::shared_ptr<VoicePlayer>> SplashScreen::PlayAsync(std::string acbName) {
    constexpr float FadeTime = 0.5f, StayTime = 1;
    const CancellationToken token = DestroyToken();

    // The first voice line loads the cue sheet, so that the first logo does not wait for it.
    auto player = std::make_shared<std::shared_ptr<VoicePlayer>>();
    // The outer pointer gives all copies of this lambda one shared slot, so the first call creates
    // the player and later calls return the same one.
    auto voice = [player, acbName] { return *player ? *player : *player = std::make_shared<VoicePlayer>(acbName, 0); };

    for (const CompanyLogo& company : _companies) {
        _image->SetSprite(company.Logo);
        _image->SetNativeSize();
        const std::string cue =
            DateTimeHelper::IsAprilFool2025() ? CompanyLogo::AprilFool2025CallCueName : company.CallCueName;
        Sequence showing;
        showing.Append(FadeTo(*_image, 1, FadeTime))
            .AppendCallback([voice, cue] { voice()->Play(cue); })
            .AppendInterval(StayTime)
            .Append(FadeTo(*_image, 0, FadeTime))
            .TieTo(*this);
        // Stopping the tween ends the wait below, so a tap skips just this logo. The subscription
        // ends with each pass of the loop.
        const Disposing skipping = _button->OnClick().Subscribe([showing] { Tween(showing).Stop(); });
        co_await showing.Wait(token);
        token.ThrowIfCanceled();
        // A skipped sequence can stop in mid-fade, so the next logo would otherwise appear at
        // once.
        _image->SetAlpha(0);
    }
    _button->SetInteractable(false);
    co_await FadeTo(*_canvas, 0, FadeTime).Wait(token);
    token.ThrowIfCanceled();
    // Creates the player now if every logo was skipped before its voice line, so the result is
    // never null.
    co_return voice();
}

Task<> OpeningMoviePlayer::PlayAndWaitFinishedAsync() {
    const CancellationToken token = DestroyToken();
    _controller->gameObject().SetActive(true);
    _skipButton->gameObject().SetActive(true);
    MoviePlayback& movie = _controller->Player();
    movie.SetFile(Folders::BuiltInAssets() / _moviePath);
    movie.SetVolumeCategory(int(SoundVolumeCategory::SystemBgm));
    movie.Play();

    ApplicationEvents::Focused().Subscribe([this](bool hasFocus) { OnFocusChanged(hasFocus); }).AddTo(*this);
    _skipButton->OnClick().Subscribe([this] {
        _isStopped = true;
        _controller->Player().SetPaused(true);
    });
    co_await Until(
        [this] {
            const MovieStatus status = _controller->Player().Status();
            return _isStopped || status == MovieStatus::Ended || status == MovieStatus::Failed;
        },
        token);

    // Also set when the movie ended by itself, so that a focus change during the fade no longer
    // touches the player.
    _isStopped = true;
    _skipButton->gameObject().SetActive(false);
    co_await FadeTo(*_movieImage, 0, 0.2f).Wait(token);
    token.ThrowIfCanceled();
    _controller->Player().Stop();
    FadeTo(*_canvasGroup, 0, 0.5f).OnComplete([this] { gameObject().Destroy(); });
}

void OpeningMoviePlayer::OnFocusChanged(bool hasFocus) {
    if (!_isStopped && _controller->Player().Status() == MovieStatus::Playing)
        _controller->Player().SetPaused(!hasFocus);
}

} // namespace Zav
