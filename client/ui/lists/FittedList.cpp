/*
 * Derives the size of a popup's grid from its item count.
 */
#include "client/ui/lists/FittedList.h"

COMPONENT(Zav::FittedList)

namespace Zav {

void FittedList::Fit(int itemCount) {
    const int mostColumns = std::max(1, _maxColumns);
    const int columns = itemCount > 0 ? std::min(itemCount, mostColumns) : mostColumns; // for the text of an empty list
    const int rows = std::max(1, (itemCount + columns - 1) / columns);
    // No spacing follows the last cell: 3 columns of 100 with a spacing of 10 are 3 * 110 - 10 =
    // 320 wide.
    const Vector2 all = (_cellSize + _spacing) * Vector2{float(columns), float(rows)} - _spacing;
    const Vector2 size{all.x, std::min(all.y, _maxHeight)};
    _list->SetSize(size);
    _layout->SetPreferredSize({-1, size.y});
}

} // namespace Zav
