/*
 * Plays a notice: it slides in after a delay, waits for the derived class's standby task and
 * slides out. Each call takes a new number from _showCount, and a call whose number is outdated
 * skips its remaining steps, so that a reused cell follows its latest call.
 */
#include "client/ui/lists/HorizontalSlidingView.h"

#include "engine/core/Finally.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"

namespace Zav {

Task<> HorizontalSlidingCellBase::AnimateAsync(float fadeInDelaySecond, CancellationToken cancellationToken) {
    constexpr float OutsideX = 500, InSeconds = 0.3f, OutSeconds = 0.2f;
    // The tween of an earlier call would otherwise keep moving the cell against the new one.
    _motion.Stop();
    // False once the cell shows a newer notice, or the screen was closed.
    const auto isCurrent = [this, show = ++_showCount] { return _baseRect && show == _showCount; };
    gameObject().SetActive(true);
    _canvasGroup->SetAlpha(0);
    _canvasGroup->SetBlocksHits(true);
    Zarodor::Extensions::SetAnchoredPositionX(*_baseRect, OutsideX);

    const auto show = [=, this](Held) -> Task<> {
        Sequence slideIn;
        slideIn.AppendInterval(fadeInDelaySecond)
            .Append(AnchoredMoveToX(*_baseRect, 0, InSeconds).SetEase(Ease::OutCubic))
            .Join(FadeTo(*_canvasGroup, 1, InSeconds))
            .TieTo(*this);
        _motion = slideIn;
        co_await slideIn.Wait(cancellationToken, WhenCanceled::Complete);
        if (isCurrent())
            co_await WaitStandbyAnimationAsync(cancellationToken);
    };
    // The slide-out also runs when the first part throws or is cancelled. It waits without the
    // token, so a cancellation does not cut it short.
    co_await Finally(Hold(show), [=, this](Held) -> Task<> {
        if (!isCurrent())
            co_return;
        Sequence slideOut;
        slideOut.Append(AnchoredMoveToX(*_baseRect, OutsideX, OutSeconds).SetEase(Ease::InCubic))
            .Join(FadeTo(*_canvasGroup, 0, OutSeconds))
            .TieTo(*this);
        _motion = slideOut;
        co_await slideOut.Wait();
        if (isCurrent()) // it keeps its place in the column, half of which is on the screen
            _canvasGroup->SetBlocksHits(false);
    });
}

} // namespace Zav
