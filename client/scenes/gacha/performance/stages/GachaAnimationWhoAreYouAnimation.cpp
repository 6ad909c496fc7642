/*
 * Keeps its timeline primed: PreparePlayable plays and at once pauses it, and PlayAsync rewinds
 * and resumes it, then hides the root and primes it again.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationWhoAreYouAnimation.h"

#include "client/app/sound/SoundPlayer.h"
#include "framework/extensions/PlaybackExtensions.h"

COMPONENT(Zav::GachaAnimationWhoAreYouAnimation)

namespace Zav {

void GachaAnimationWhoAreYouAnimation::PreparePlayable() {
    _playableDirector->Play();
    _playableDirector->Pause();
}

Task<> GachaAnimationWhoAreYouAnimation::PlayAsync(CancellationToken token) {
    if (token.IsCanceled())
        co_return;
    _root->SetActive(true);
    _playableDirector->SetTime(0);
    _playableDirector->Resume();
    SoundPlayer::SE().Play(OutgameSE::AnniversaryGacha1);
    // Runs however the coroutine ends, also when the wait throws. The component may have been
    // destroyed during the wait, hence the check.
    const Disposing end = Disposable([this] {
        if (!IsAlive())
            return;
        SoundPlayer::SE().Stop();
        _root->SetActive(false);
        PreparePlayable();
    });
    co_await Zarodor::Extensions::WaitFinishedAsync(*_playableDirector, token);
}

} // namespace Zav
