/*
 * Plays a fade-out clip and clears its targets when the component is disabled. The base class runs
 * the clip and waits, while the two subclasses differ only in the kind of target they reset.
 */
#include "client/scenes/gacha/performance/stages/FadeOuts.h"

#include "client/app/sound/SoundPlayer.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::GachaAnimationFlavorFadeOut)
COMPONENT(Zav::GachaAnimationGraphicFadeOut)
ANIMATION_EVENT(Zav::GachaFadeOutBase, GoNext)

namespace Zav {

Task<> GachaFadeOutBase::PlayAsync(CancellationToken token) {
    // Cleared first, as a GoNext left over from an earlier run would end this one at once.
    _canGoNext = false;
    _animation->Play();
    if (!token.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::GachaCardGet4);
    co_await Until([&] { return _canGoNext || token.IsCanceled() || !_animation->IsPlaying(); }, DestroyToken());
    _animation->Stop();
}

void GachaAnimationFlavorFadeOut::OnDisable() {
    // The clip is stopped before the alphas are reset, so that it does not write them again.
    _animation->Stop();
    for (const Ptr<SpriteRenderer>& target : _resetTargets)
        if (target)
            Zarodor::Extensions::SetAlpha(*target, 0);
}

void GachaAnimationGraphicFadeOut::OnDisable() {
    _animation->Stop();
    for (const Ptr<Graphic>& target : _resetTargets)
        if (target)
            target->SetAlpha(0);
}

} // namespace Zav
