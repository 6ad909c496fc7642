/*
 * Provides what groups share: a measurement cached for each axis, the list of participating
 * children, and the placing of a child along one axis. Placing turns a distance from the left or
 * top edge into anchors, size and pivot position, and keeps the child's values on the other axis.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include "engine/ui/layout/PlacedChildren.h"

#include <algorithm>

namespace engine {

Extent LayoutGroup::Measure(Axis axis) const {
    // Nested groups are measured repeatedly during one pass, so the result is cached.
    Measured& measured = _measured[size_t(axis)];
    // Outside a pass the number is 0 and nothing is reused, since sizes may have changed in
    // between.
    if (Layout::Pass() && measured.pass == Layout::Pass())
        return measured.extent;
    measured = {Layout::Pass(), MeasureChildren(axis)};
    return measured.extent;
}

std::vector<RectTransform*> LayoutGroup::Placed() const {
    std::vector<RectTransform*> placed;
    placed.reserve(transform().Children().size());
    std::ranges::copy(PlacedChildren(transform()), std::back_inserter(placed));
    return placed;
}

void LayoutGroup::Place(RectTransform& child, Axis axis, float start, std::optional<float> length) {
    Vector2 anchor = child.AnchorMin(), size = child.Size(), position = child.AnchoredPosition();
    if (axis == Axis::Horizontal) {
        anchor.x = 0;
        size.x = length.value_or(size.x);
        position.x = start + size.x * child.Pivot().x;
    } else {
        anchor.y = 1;
        size.y = length.value_or(size.y);
        // Positions grow upwards from the top anchor: start 10, height 40 and pivot 0.5 give -10 -
        // 20 = -30.
        position.y = -start - size.y * (1 - child.Pivot().y);
    }
    Vector2 anchorMax = child.AnchorMax();
    (axis == Axis::Horizontal ? anchorMax.x : anchorMax.y) = axis == Axis::Horizontal ? anchor.x : anchor.y;
    child.SetAnchors(anchor, anchorMax);
    child.SetSize(size);
    child.SetAnchoredPosition(position);
}

} // namespace engine
