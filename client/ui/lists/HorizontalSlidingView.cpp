#include "client/ui/lists/HorizontalSlidingView.h"

#include "engine/core/Finally.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"

namespace Zav {

Task<> HorizontalSlidingCellBase::AnimateAsync(float fadeInDelaySecond, CancellationToken cancellationToken) {
    constexpr float OutsideX = 500, InSeconds = 0.3f, OutSeconds = 0.2f;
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
        co_await slideIn.Wait(cancellationToken, WhenCanceled::Complete);
        if (_baseRect)
            co_await WaitStandbyAnimationAsync(cancellationToken);
    };
    co_await Finally(Hold(show), [this](Held) -> Task<> {
        if (!_baseRect) // the screen was closed meanwhile
            co_return;
        Sequence slideOut;
        slideOut.Append(AnchoredMoveToX(*_baseRect, OutsideX, OutSeconds).SetEase(Ease::InCubic))
            .Join(FadeTo(*_canvasGroup, 0, OutSeconds))
            .TieTo(*this);
        co_await slideOut.Wait();
        if (_canvasGroup) // it keeps its place in the column, half of which is on the screen
            _canvasGroup->SetBlocksHits(false);
    });
}

} // namespace Zav
