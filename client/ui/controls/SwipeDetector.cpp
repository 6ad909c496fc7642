/*
 * Measures a drag from its press point in inches, so that a swipe needs the same finger travel on
 * any screen density. `_lastDirection` lives from one press to the next and decides whether a
 * direction is new, whether it is the first, and whether the release counts as a push.
 */
#include "client/ui/controls/SwipeDetector.h"

#include "client/app/ScreenUtility.h"

COMPONENT(Zav::SwipeDetector)

namespace Zav {

void SwipeDetector::OnDrag(const PointerEvent& event) {
    const Vector2 inches = (event.position - event.pressPosition) / ScreenUtility::DPI();
    std::optional<Direction> direction;
    // Vertical is tested first: with a threshold of 1, a drag of (3, 1.2) inches is `Up`.
    if (std::abs(inches.y) > _threshold)
        direction = inches.y > 0 ? Direction::Up : Direction::Down;
    else if (std::abs(inches.x) > _threshold)
        direction = inches.x > 0 ? Direction::Right : Direction::Left;
    if (!direction || direction == _lastDirection)
        return;
    const bool isFirst = !std::exchange(_lastDirection, direction);
    _onSwipe.Publish(*direction);
    if (isFirst)
        _onSwipeOnce.Publish(*direction);
}

void SwipeDetector::OnPointerUp(const PointerEvent& event) {
    if (!_lastDirection && !event.isDragging)
        _onPush.Publish();
}

} // namespace Zav
