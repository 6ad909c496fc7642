/*
 * Fades in a point label and counts its number up, with a variant that adds a name and a rank
 * icon. Initialize makes the view transparent, ShowAsync activates and fades it in, and
 * AnimatePointAsync then runs the count; the three are separate so that a caller can overlap them
 * with other views.
 */
#include "client/live/results/events/LiveResultEventPointBaseView.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::LiveResultEventPointBaseView)
COMPONENT(Zav::LiveResultEventPointDetailView)

namespace Zav {

void LiveResultEventPointBaseView::Initialize() {
    if (_canvasGroup)
        _canvasGroup->SetAlpha(0);
}

Task<> LiveResultEventPointBaseView::ShowAsync(float duration, CancellationToken token) {
    // Activates the object before the fade, since it may have been hidden until its turn.
    gameObject().SetActive(true);
    // Without a canvas group there is nothing to fade, so the view appears at once and the task is
    // already done.
    return _canvasGroup ? FadeTo(*_canvasGroup, 1, duration).Wait(std::move(token), WhenCanceled::CompleteQuietly)
                        : Done();
}

void LiveResultEventPointBaseView::DisplayExcludedMessage() {
    if (_unit)
        _unit->SetActive(true);
    _point->SetText("-");
}

Task<> LiveResultEventPointBaseView::AnimatePointAsync(int point, int beforePoint, std::string prefix,
                                                       std::string postfix, float duration, CancellationToken token) {
    return PlayRaiseDurationTimeAsync(*_point, point,
                                      {.beforeNumber = beforePoint,
                                       .duration = duration,
                                       .prefix = std::move(prefix),
                                       .postfix = std::move(postfix),
                                       .isGrouped = true},
                                      std::move(token));
}

void LiveResultEventPointDetailView::Render(const std::string& pointName, std::shared_ptr<Sprite> rankSprite,
                                            bool disablePoint) {
    _label->SetText(pointName);
    // A view that is rendered again without a sprite keeps its earlier icon.
    if (rankSprite && _rankIcon) {
        BindSprite(std::move(rankSprite), *_rankIcon);
        _rankIcon->gameObject().SetActive(true);
    }
    // Replaces the number with a dash; a later AnimatePointAsync would overwrite it.
    if (disablePoint)
        _point->SetText("-");
    if (_pointLabel)
        _pointLabel->SetActive(false);
}

} // namespace Zav
