/*
 * Shows a list with a handful of cells that are used again as it moves. UpdatePosition and the
 * refreshes lead to Layout, which finds the places on the reel, gets a cell for each from CellFor,
 * fills it when its item changed, hides the cells left over and reports the item nearest to the
 * position.
 */
#include "engine/ui/scroll/Reel.h"

COMPONENT(engine::ReelBase)

namespace engine {

/// The non-negative remainder.
static int Wrap(int index, int count) { return (index % count + count) % count; }

void ReelCellBase::SetVisible(bool value) {
    _isVisible = value;
    gameObject().SetActive(value);
}

void ReelBase::UpdatePosition(float position) {
    _position = position;
    Layout(false);
}

void ReelBase::Layout(bool fillsAll) {
    const int count = ItemCount();
    const float interval = std::max(_cellInterval, 0.01f);
    // One more than the number of intervals that fit, so that no cell is needed at both ends at once.
    const size_t cells = size_t(1 / interval + 0.001f) + 1;
    for (size_t i = cells; i < _cells.size(); ++i)
        if (_cells[i])
            _cells[i]->gameObject().Destroy();
    _cells.resize(cells);

    // With an interval of 0.2 and an offset of 0.5, position 0 gives a start of -2.5, so the six
    // places run from -2 to 3. Place 0 lands at 0.5, and place 3 is skipped because it would be at
    // 1.1.
    const float start = _position - _scrollOffset / interval; // the item position at the reel's start
    const int first = int(std::ceil(start));
    std::vector<bool> isUsed(_cells.size());
    for (size_t i = 0; i < _cells.size() && count > 0; ++i) {
        const int place = first + int(i);
        const float position = (float(place) - start) * interval;
        if (position > 1 || (!_loops && (place < 0 || place >= count)))
            continue;
        // The slot depends on the place and not on the loop counter, so an item keeps its cell
        // while it crosses the reel and needs no new fill.
        isUsed[size_t(Wrap(place, int(_cells.size())))] = true;
        ReelCellBase& cell = CellFor(place);
        const int index = Wrap(place, count);
        if (fillsAll || cell._index != index || !cell.IsVisible()) {
            cell._index = index;
            cell.SetVisible(true);
            Fill(cell, index);
        }
        cell.UpdatePosition(position);
    }
    for (size_t i = 0; i < _cells.size(); ++i)
        if (!isUsed[i] && _cells[i] && _cells[i]->IsVisible())
            _cells[i]->SetVisible(false);
    // An empty list has had its cells hidden by now. NotifySelection needs an item, because it
    // divides by the count or clamps to the last index.
    if (count > 0)
        NotifySelection();
}

ReelCellBase& ReelBase::CellFor(int place) {
    const int number = Wrap(place, int(_cells.size()));
    auto& cell = _cells[size_t(number)];
    if (cell)
        return *cell;
    auto original = CellTemplate();
    // The template stays inactive. Layout activates the copy through SetVisible, after it has its
    // context and index.
    original->SetActive(false);
    GameObject& object = original->Copy(_cellContainer ? _cellContainer.Get() : &transform());
    object.SetName(original->Name() + " (" + std::to_string(number + 1) + ")");
    cell = Adopt(object);
    cell->Initialize();
    return *cell;
}

Ptr<ReelCellBase> ReelBase::FindCell(int index) const {
    const auto found = std::ranges::find_if(
        _cells, [=](const auto& cell) { return cell && cell->IsVisible() && cell->_index == index; });
    // A looping list that is shorter than the row can show an item twice; the cell in the lowest
    // slot is returned then.
    return found == _cells.end() ? nullptr : *found;
}

void ReelBase::NotifySelection() {
    const int nearest = int(std::nearbyint(_position));
    const int selected = _loops ? Wrap(nearest, ItemCount()) : std::clamp(nearest, 0, ItemCount() - 1);
    // The new index is stored before the callbacks run, so one that moves the reel does not get
    // the same index again.
    if (std::exchange(_selected, selected) == selected)
        return;
    for (size_t i = 0; i < _selectionChanged.size(); ++i)
        _selectionChanged[i](selected);
}

} // namespace engine
