/*
 * Packs children into rows that wrap, computing the rows anew from the current width on each call.
 * The horizontal pass must come first: it sets the children's widths, from which the vertical pass
 * builds the rows and their heights. Measuring heights and arranging both use Lines, so they agree
 * on where rows break.
 */
#include "engine/ui/layout/FlowLayoutGroup.h"

#include <algorithm>

COMPONENT(engine::FlowLayoutGroup)

namespace engine {

float FlowLayoutGroup::WidthOf(const RectTransform& child) const {
    Extent wanted = Layout::Measure(child, Axis::Horizontal);
    // With a minimum of 100 and a preferred width of 400, a room of 300 gives 300, and a room of
    // 50 gives 100, which overflows.
    return wanted.flexible > 0 ? Room() : std::clamp(Room(), wanted.min, wanted.preferred);
}

std::vector<FlowLayoutGroup::Line> FlowLayoutGroup::Lines(Axis axis) const {
    constexpr float Hair = 0.01f; // tolerates rounding errors in sums
    std::vector<Line> lines;
    for (RectTransform* child : Placed()) {
        // The height depends on the width, which is already known.
        float width = axis == Axis::Horizontal ? WidthOf(*child) : child->Size().x;
        // A new row starts at minus one spacing to cancel the spacing added for its first child:
        // with 10 between, widths of 100 and 80 sum to 190.
        if (lines.empty() || lines.back().width + _spacing.x + width > Room() + Hair)
            lines.push_back({{}, -_spacing.x});
        Line& line = lines.back();
        line.children.push_back(child);
        line.width += _spacing.x + width;
        if (axis == Axis::Vertical)
            line.height = std::max(line.height, Layout::Measure(*child, Axis::Vertical).preferred);
    }
    return lines;
}

Extent FlowLayoutGroup::MeasureChildren(Axis axis) const {
    Extent all;
    if (axis == Axis::Horizontal) { // the preferred width is a single line, the minimum the widest child
        for (RectTransform* child : Placed()) {
            Extent wanted = Layout::Measure(*child, axis);
            all.min = std::max(all.min, wanted.min);
            all.preferred += wanted.preferred + (all.preferred > 0 ? _spacing.x : 0);
            all.flexible = std::max(all.flexible, wanted.flexible);
        }
    } else {
        for (const Line& line : Lines(axis))
            all.preferred += line.height + (all.preferred > 0 ? _spacing.y : 0);
        all.min = all.preferred;
    }
    all.min += PaddingAlong(axis);
    all.preferred += PaddingAlong(axis);
    return all;
}

void FlowLayoutGroup::Arrange(Axis axis) {
    float top = PaddingBefore(Axis::Vertical);
    for (const Line& line : Lines(axis)) {
        // A row of 190 in a room of 300 leaves 110, so a share of 0.5 shifts the row by 55.
        float left = PaddingBefore(Axis::Horizontal) + (Room() - line.width) * ShareBefore(Axis::Horizontal);
        for (RectTransform* child : line.children) {
            if (axis == Axis::Horizontal) {
                float width = WidthOf(*child);
                Place(*child, axis, left, width);
                left += width + _spacing.x;
            } else {
                float height = Layout::Measure(*child, axis).preferred;
                Place(*child, axis, top + (line.height - height) * ShareBefore(axis), height);
            }
        }
        top += line.height + _spacing.y;
    }
}

} // namespace engine
