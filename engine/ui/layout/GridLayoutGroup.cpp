/*
 * Measures and places children in a grid of equal cells. Measuring the height and arranging both
 * take their column count from the same method, and the rows follow from dividing the children
 * among the columns. A flexible grid derives its columns from its present width, so its height is
 * right only after the width has been settled.
 */
#include "engine/ui/layout/GridLayoutGroup.h"

#include <algorithm>

COMPONENT(engine::GridLayoutGroup)

namespace engine {

static int DivideUp(int a, int b) { return (a + b - 1) / b; }

int GridLayoutGroup::Columns(int count) const {
    if (_constraint == GridConstraint::ColumnCount)
        return std::max(1, _constraintCount);
    if (_constraint == GridConstraint::RowCount)
        return DivideUp(count, std::max(1, _constraintCount));
    // The last cell needs no spacing after it, so one spacing is added to the room: 320 of room
    // with cells of 100 and spacing 10 gives 330 / 110 = 3 columns.
    float pitch = _cellSize.x + _spacing.x, room = rect().Size().x - PaddingAlong(Axis::Horizontal) + _spacing.x;
    // Tolerates rounding errors, so that a width made for so many cells fits them.
    return pitch > 0 ? std::clamp(Truncate(room / pitch + 0.001f), 1, std::max(1, count)) : std::max(1, count);
}

float GridLayoutGroup::LengthOf(int cells, Axis axis) const {
    return cells > 0 ? float(cells) * Along(axis, _cellSize + _spacing) - Along(axis, _spacing) : 0;
}

Extent GridLayoutGroup::MeasureChildren(Axis axis) const {
    int count = int(Placed().size()), cells, fewest;
    if (axis == Axis::Vertical)
        cells = fewest = DivideUp(count, std::max(1, Columns(count)));
    else if (_constraint == GridConstraint::Flexible) {
        // The column count would depend on the very width requested here, so one column is the
        // minimum, and 7 children prefer ceil(2.65) = 3.
        fewest = std::min(count, 1);
        cells = int(std::ceil(std::sqrt(float(count)))); // as square as possible by default
    } else
        cells = fewest = std::min(count, Columns(count));
    return {LengthOf(fewest, axis) + PaddingAlong(axis), LengthOf(cells, axis) + PaddingAlong(axis), 0};
}

void GridLayoutGroup::Arrange(Axis axis) {
    auto children = Placed();
    // A fixed row count gives 0 columns when there are no children; the maximum prevents a
    // division by zero below.
    int count = int(children.size()), columns = std::max(1, Columns(count));
    int cells = axis == Axis::Horizontal ? std::min(count, columns) : DivideUp(count, columns);
    float left = Along(axis, rect().Size()) - PaddingAlong(axis) - LengthOf(cells, axis);
    float start = PaddingBefore(axis) + left * ShareBefore(axis);
    for (int i = 0; i < count; ++i) {
        int cell = axis == Axis::Horizontal ? i % columns : i / columns;
        Place(*children[size_t(i)], axis, start + float(cell) * Along(axis, _cellSize + _spacing),
              Along(axis, _cellSize));
    }
}

} // namespace engine
