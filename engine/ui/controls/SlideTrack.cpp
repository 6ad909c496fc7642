/*
 * Converts between pointer positions and shares of a track, and mirrors Left and Down so that
 * callers can treat all directions alike.
 */
#include "engine/ui/controls/SlideTrack.h"

namespace engine {

static bool IsBackwards(SlideDirection direction) {
    return direction == SlideDirection::Left || direction == SlideDirection::Down;
}

float SlideTrack::At(const PointerEvent& event) const {
    if (!area->IsRect())
        return 0;
    const Rect rect = static_cast<const RectTransform*>(area)->Rect();
    // A pointer without a position in the area counts as being at the minimum corner: 0, or 1 when
    // mirrored.
    const Vector2 position = event.PositionIn(*area).value_or(rect.Min()) - rect.Min();
    const float along = Along(AxisOf(direction), position), length = Along(AxisOf(direction), rect.Size());
    const float share = length > 0 ? along / length : 0;
    return IsBackwards(direction) ? 1 - share : share;
}

void SlideTrack::Span(RectTransform& part, float from, float to) const {
    // The ends also swap, to stay in ascending order: 0 to 0.3 becomes 0.7 to 1.
    if (IsBackwards(direction))
        std::tie(from, to) = std::pair(1 - to, 1 - from);
    Vector2 min = part.AnchorMin(), max = part.AnchorMax();
    const auto side = AxisOf(direction) == Axis::Horizontal ? &Vector2::x : &Vector2::y;
    min.*side = from;
    max.*side = to;
    part.SetAnchors(min, max);
}

} // namespace engine
