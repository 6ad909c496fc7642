/*
 * Moves the pieces of the upgrade screen in and out by animating their anchored positions.
 * SlideToXAsync carries the moves of a single piece, and the background combines two moves in one
 * Sequence. The slides return a task that ends with the animation, so a caller can await one stage
 * before starting the next.
 */
#include "client/ui/upgrades/UpgradeStageViews.h"

#include "client/ui/characters/Live2DCharacter.h"
#include "engine/core/Tween.h"

COMPONENT(Zav::UpgradeBackgroundView)
COMPONENT(Zav::UpgradeCharacterView)
COMPONENT(Zav::CardUpgradeLeftPanelView)
COMPONENT(Zav::CardUpgradeRightPanelView)
COMPONENT(Zav::CardUpgradeResultOkButtonView)

namespace Zav {

Task<> SlideToXAsync(RectTransform& rect, float x, float seconds, CancellationToken token) {
    return AnchoredMoveToX(rect, x, seconds).Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

Task<> UpgradeBackgroundView::SlideOutFromAsync(CancellationToken token) {
    _obiImageTransform->gameObject().SetActive(true);
    Sequence moves;
    moves.Append(AnchoredMoveToX(*_diskImageTransform, 380, 0.6f));
    // Join runs the band alongside the disc: it arrives after 0.3 seconds, halfway through the
    // disc's 0.6.
    moves.Join(AnchoredMoveTo(*_obiImageTransform, {-1186, 433}, 0.3f));
    return moves.Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

void UpgradeCharacterView::PlayUpgradeVoice() { _live2DCharacter->Talk(Live2DUIChatCategory::Training); }
Task<> UpgradeCharacterView::SlideInAsync(CancellationToken token) {
    return SlideToXAsync(gameObject().rect(), 440, 0.4f, std::move(token));
}

Task<> CardUpgradeLeftPanelView::SlideOutFromInitialAsync(CancellationToken token) {
    return SlideToXAsync(gameObject().rect(), -2500, 0.5f, std::move(token));
}
Task<> CardUpgradeRightPanelView::SlideOutPanelFromInitialAsync(CancellationToken token) {
    return SlideToXAsync(gameObject().rect(), 2500, 0.5f, std::move(token));
}

void CardUpgradeResultOkButtonView::ResetPosition() {
    RectTransform& rect = gameObject().rect();
    // Only x is reset; y keeps its layout value. Without this, a second SlideInAsync would start
    // at -80, where the first one ended, and show no movement.
    rect.SetAnchoredPosition({InitialAnchorX, rect.AnchoredPosition().y});
}
Task<> CardUpgradeResultOkButtonView::SlideInAsync(CancellationToken token) {
    return SlideToXAsync(gameObject().rect(), -80, 0.3f, std::move(token));
}

} // namespace Zav
