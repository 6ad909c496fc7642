/*
 * Lays out children in a row or a column. Measuring adds up their extents along the line and takes
 * the largest across it. Arranging along the line starts from that total: spare room goes to
 * flexible children or else to the alignment, and a shortage shrinks children towards their
 * minimum.
 */
#include "engine/ui/layout/LinearLayoutGroup.h"

#include "engine/ui/layout/PlacedChildren.h"

#include <algorithm>

COMPONENT(engine::LinearLayoutGroup)
COMPONENT(engine::HorizontalLayoutGroup)
COMPONENT(engine::VerticalLayoutGroup)

namespace engine {

Extent LinearLayoutGroup::MeasureChild(const RectTransform& child, Axis axis) const {
    // A child whose size the group does not control has its own size as both minimum and
    // preferred, so it never counts as shrinkable.
    float own = Along(axis, child.Size());
    Extent extent = Controls(axis) ? Layout::Measure(child, axis) : Extent{own, own, 0};
    if (axis == Axis::Horizontal ? _expandsWidth : _expandsHeight)
        extent.flexible = std::max(extent.flexible, 1.f);
    return extent;
}

Extent LinearLayoutGroup::MeasureChildren(Axis axis) const {
    Extent all;
    int count = 0;
    for (RectTransform* child : PlacedChildren(transform())) {
        ++count;
        Extent extent = MeasureChild(*child, axis);
        if (axis == _line) {
            all.min += extent.min;
            all.preferred += extent.preferred;
            all.flexible += extent.flexible;
        } else {
            all.min = std::max(all.min, extent.min);
            all.preferred = std::max(all.preferred, extent.preferred);
            all.flexible = std::max(all.flexible, extent.flexible);
        }
    }
    // Three children have two gaps; the check on the count avoids a negative gap when there are
    // none.
    float between = axis == _line && count > 0 ? _spacing * float(count - 1) : 0;
    all.min += PaddingAlong(axis) + between;
    all.preferred += PaddingAlong(axis) + between;
    return all;
}

void LinearLayoutGroup::Arrange(Axis axis) {
    if (axis == _line)
        ArrangeLine();
    else
        ArrangeAcross(axis);
}

void LinearLayoutGroup::ArrangeLine() {
    Extent all = Measure(_line);
    float room = Along(_line, rect().Size()), left = room - all.preferred;
    float position = PaddingBefore(_line), share = 0;
    // The share is per unit of weight: 120 left over for weights 1 and 2 gives 40, so the children
    // grow by 40 and 80.
    if (left > 0 && all.flexible > 0)
        share = left / all.flexible;
    else if (left > 0)
        position += left * ShareBefore(_line);
    // If there is less space than preferred, all children shrink towards their minimum sizes by the same fraction.
    float shrunk = all.preferred > all.min ? Clamp01((room - all.min) / (all.preferred - all.min)) : 0;

    for (RectTransform* child : PlacedChildren(transform())) {
        Extent extent = MeasureChild(*child, _line);
        // With room for 200, a total minimum of 100 and a total preferred 300, the fraction is
        // 0.5, and a child between 20 and 60 gets 40.
        float length = Lerp(extent.min, extent.preferred, shrunk) + extent.flexible * share;
        if (Controls(_line))
            Place(*child, _line, position, length);
        else
            Place(*child, _line, position + (length - extent.preferred) * ShareBefore(_line), std::nullopt);
        position += length + _spacing;
    }
}

void LinearLayoutGroup::ArrangeAcross(Axis axis) {
    float room = Along(axis, rect().Size()) - PaddingAlong(axis);
    for (RectTransform* child : PlacedChildren(transform())) {
        Extent extent = MeasureChild(*child, axis);
        // A flexible child fills the room and others stop at their preferred size, but none goes
        // below its minimum, even if it then overflows.
        float length =
            std::clamp(room, extent.min, std::max(extent.min, extent.flexible > 0 ? room : extent.preferred));
        std::optional<float> given;
        if (Controls(axis))
            given = length;
        else
            length = Along(axis, child->Size());
        Place(*child, axis, PaddingBefore(axis) + (room - length) * ShareBefore(axis), given);
    }
}

} // namespace engine
