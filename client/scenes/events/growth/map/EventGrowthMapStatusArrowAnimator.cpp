/*
 * Counts a label from an old value to a new one while an arrow slides and fades beside it.
 */
#include "client/scenes/events/growth/map/EventGrowthMapStatusArrowAnimator.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::EventGrowthMapStatusArrowAnimator)

namespace Zav {

Task<> EventGrowthMapStatusArrowAnimator::PlayEffectAsync(Ptr<Label> text, int before, int after, bool isBuff,
                                                          std::string prefix, CancellationToken token) {
    constexpr float MoveSeconds = 0.5f, FadeSeconds = 0.2f;
    // A rise runs from y 19 up to 71, a fall from 71 down to 19.
    const float start = isBuff ? ArrowDownEndPosY : ArrowUpEndPosY, end = isBuff ? ArrowUpEndPosY : ArrowDownEndPosY;
    RectTransform& arrow = _statusArrow->rect();
    // The last run has to end first, or two sequences would move the same arrow.
    _sequenceArrow.Stop();
    _statusArrow->SetSprite(_arrowSprites.at(isBuff ? 1 : 0));
    arrow.SetAnchoredPosition({arrow.AnchoredPosition().x, start});
    _arrowCanvas->SetAlpha(0);

    Sequence motion;
    motion.Append(FadeTo(*_arrowCanvas, 1, MoveSeconds));
    motion.Join(AnchoredMoveToY(arrow, end, MoveSeconds));
    motion.Append(FadeTo(*_arrowCanvas, 0, FadeSeconds));
    // While it fades out, the arrow drifts one unit further the way it was going: 71 to 72 on a
    // rise, 19 to 18 on a fall.
    motion.Join(AnchoredMoveToY(arrow, end + (isBuff ? 1 : -1), FadeSeconds).SetEase(Ease::Linear));
    _sequenceArrow = motion;
    co_await WhenAll(motion.Wait(token, WhenCanceled::CompleteQuietly),
                     PlayRaiseDurationTimeAsync(
                         *text, after, {.beforeNumber = before, .prefix = std::move(prefix), .playSe = false}, token));
}

} // namespace Zav
