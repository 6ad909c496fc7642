/*
 * Hides the label during the start delay, then runs the animation component of the same object
 * once or repeatedly until cancelled.
 */
#include "client/scenes/gacha/performance/typography/KineticTypoPlayer.h"

COMPONENT(Zav::KineticTypoPlayer)

namespace Zav {

Ptr<Label> KineticTypoPlayer::Text() {
    if (!_text)
        _text = GetComponent<Label>();
    return _text;
}

void KineticTypoPlayer::Initialize() {
    // Both public entry points call this, so whichever comes first does the setup.
    if (std::exchange(_isInitialized, true))
        return;
    _animation = GetComponent<KineticTypo::KineticTypoAnimationBase>();
    _animation->SetTMP_Text(Text());
    _animation->SetDurationText(_durationText);
}

void KineticTypoPlayer::ChangeTextColors(Color color) {
    Initialize();
    _animation->ChangeTextColors(color);
}

Task<> KineticTypoPlayer::PlayAsync(CancellationToken token) {
    const CurrentPlay::Run run = _source.Begin(token);
    Initialize();
    Text()->SetEnabled(false);
    co_await Delay(_startDelay, run.token);
    // Activating the object can call OnEnable, which with `_playOnEnable` would begin another play
    // and cancel this one. The flag prevents that.
    _isShowing = true;
    gameObject().SetActive(true);
    _isShowing = false;
    Text()->SetEnabled(true);
    for (;;) {
        co_await _animation->PlayAsync(run.token);
        if (!_isLoop)
            co_return;
        co_await Delay(_loopInterval, run.token);
    }
}

void KineticTypoPlayer::OnEnable() {
    if (_playOnEnable && !_isShowing)
        PlayAsync().Forget();
}

} // namespace Zav
