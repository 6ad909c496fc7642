/*
 * Shows a long list with a limited set of cells that are refilled as the content moves. SetItems
 * measures the cell, sizes the content for all items, then creates and draws the cells; the order
 * matters, because the items per line and the number of cells follow from the measured size.
 * Afterwards each reported movement reaches OnScroll, which moves `_headIndex`, the first bound
 * item, along with the window. Scrolls started by code are tweens whose end calls OnScroll again.
 */
#include "framework/list/ListManager.h"

#include <algorithm>
#include <cmath>

namespace Zarodor::List {
namespace {

/// The width of the cells that share a line, of which each is at least so wide.
float ShareLine(float room, float leastWidth, float gap) {
    // A line of n cells has n - 1 gaps, so one gap is added to the room before dividing. With room
    // 350, least width 100 and gap 10, 360 / 110 gives 3 cells of 360 / 3 - 10 = 110. A room too
    // narrow for one cell still gets one.
    const float cells = std::max(1.f, std::floor((room + gap) / (leastWidth + gap)));
    return std::floor((room + gap) / cells) - gap;
}

/// Whether a scroll is over when the call that starts it returns.
bool IsInstant(const ScrollSnapOptions& options) { return options.SnapDuration <= 0 && options.DelayTime <= 0; }

} // namespace

// Positions along the scroll axis are computed as if the list ran forward; `sign` converts them to content positions.

void ListBase::InitializeList() {
    ListItem().SetActive(false);
    _scrollRect->SetVertical(_direction.sign > 0);
    _scrollRect->SetHorizontal(_direction.sign < 0);
    _scrollRect->OnMoved().Subscribe([this](Vector2 position) { OnScroll(position); }).AddTo(*this);
}

void ListBase::MeasureCell() {
    // A list in a popup is filled before the first layout pass has sized its viewport.
    const Transform* outermostLayout = nullptr;
    for (const Transform* above = _viewPort.Get(); above; above = above->Parent())
        if (above->GetComponent<LayoutController>())
            outermostLayout = above;
    if (outermostLayout)
        Layout::Rebuild(*outermostLayout);

    auto [along, across, sign] = _direction;
    // Anchors that differ on an axis make the size follow the parent there. That is allowed across
    // the list but not along it, where positions are multiples of a fixed length.
    const Vector2 stretch = _listItem->AnchorMax() - _listItem->AnchorMin();
    if (stretch.*along != 0 || _listItem->Size().*along <= 0)
        throw Error("a list cell needs a fixed length along the scroll axis: " + ListItem().FullPath());
    _stretchesCells = stretch.*across != 0;
    _itemSize = _listItem->Size();
    const float room = _viewPort->Size().*across - 2 * _padding.*across;
    if (_stretchesCells)
        _itemSize.*across = room;
    else if (_fillsLines) {
        const float share = ShareLine(room, _itemSize.*across, _spacing.*across);
        // Must run before the next line overwrites the old width: growing from 100 to 110 with a
        // growth of 1.5 adds 15 to the length.
        _itemSize.*along += std::round((share - _itemSize.*across) * _growth);
        _itemSize.*across = share;
    }
    _itemAndSpacingSize = _itemSize + _spacing;
}

void ListBase::AnchorToUpperLeft(RectTransform& rect) const {
    Vector2 min{0, 1}, max{0, 1};
    if (_stretchesCells)
        min.*_direction.across = 0, max.*_direction.across = 1;
    rect.SetAnchors(min, max);
    rect.SetPivot({0, 1});
}

GameObject& ListBase::CopyCell() const {
    GameObject& cell = ListItem().Copy(&Content());
    AnchorToUpperLeft(cell.rect());
    Vector2 size = _itemSize;
    if (const auto across = _direction.across; _stretchesCells) // the window may have grown since the first cells
        size.*across = Content().Size().*across - 2 * _padding.*across;
    cell.rect().SetSize(size);
    return cell;
}

// Also sets `_lineWidth`, on which GetListCount and the item positions depend, so SetItems calls
// this before using either.
Vector2 ListBase::GetMaxContentSize() {
    auto [along, across, sign] = _direction;
    // Computed once per list, so resizing the viewport later does not change the number of cells per line.
    const float room = _viewPort->Size().*across + _spacing.*across - _padding.*across;
    _lineWidth = _stretchesCells ? 1 : std::max(1, Truncate(room / std::max(1.f, _itemAndSpacingSize.*across)));
    Vector2 size;
    size.*across = _itemAndSpacingSize.*across * float(_lineWidth - 1) + _itemSize.*across + 2 * _padding.*across;
    // Ten items at three per line give 9 / 3 = 3 pitches plus one cell: four lines with no gap
    // after the last.
    size.*along = Pitch() * float((_dataCount - 1) / _lineWidth) + _itemSize.*along + 2 * _padding.*along;
    return size;
}

int ListBase::GetVisibleLineCount() const { return Truncate(std::ceil(WindowLength() / Pitch())); }

int ListBase::GetListCount() const { return _lineWidth * (GetVisibleLineCount() + _nodeMarginSize); }

Vector2 ListBase::GetListItemPosition(int id) const {
    Vector2 place;
    place.*Along() = float(id / _lineWidth);
    place.*_direction.across = float(id % _lineWidth);
    place = place * _itemAndSpacingSize + _padding;
    return {place.x, -place.y};
}

int ListBase::CalculateHeadIndex(float contentPosition) const {
    return _lineWidth * Truncate(_direction.sign * contentPosition / Pitch());
}

void ListBase::SetItems(int count, float contentPosition) {
    _scrollRect->StopMovement();
    _scrollTweener.Stop();
    MeasureCell();
    AnchorToUpperLeft(Content());
    _dataCount = count;
    _headIndex = 0;
    _contentRectTransform->SetSize(GetMaxContentSize());
    _listCount = std::min(count, GetListCount());
    if (_emptyMessage)
        _emptyMessage->SetActive(count == 0);
    CreateList();
    DrawItems(contentPosition, {});
    ListenToCells(0);
}

void ListBase::CreateList() {
    ListItem().SetActive(false);
    RemoveCells();
    AddCells(_listCount);
}

void ListBase::AddMissingCells() {
    const int present = _listCount;
    // The set of cells only grows here. DrawItemsFrom then clamps the head again: with 20 items,
    // going from 8 to 10 cells moves a head of 12 back to 10.
    _listCount = std::max(present, std::min(_dataCount, GetListCount()));
    if (_listCount == present)
        return;
    AddCells(_listCount - present);
    DrawItemsFrom(_headIndex);
    ListenToCells(present);
}

void ListBase::UpdateFirstListItem() {
    const int next = LastListItemID() + 1;
    ++_headIndex;
    FillCell(CellOf(next), next);
}

void ListBase::UpdateLastListItem() {
    --_headIndex;
    FillCell(CellOf(_headIndex), _headIndex);
}

void ListBase::DrawItemsFrom(int headIndex) {
    // The upper bound keeps the last cell on an existing item. It is not negative, because
    // `_listCount` never exceeds `_dataCount`.
    _headIndex = std::clamp(headIndex, 0, _dataCount - _listCount);
    DrawItems();
}

void ListBase::DrawItems() {
    for (int i = 0, count = BoundCount(); i < count; ++i)
        FillCell(CellOf(_headIndex + i), _headIndex + i);
}

void ListBase::DrawItems(int startIndex, const ScrollSnapOptions& options) {
    // While this is set, ScrollTo leaves an instant tween unfinished. Completing it runs OnScroll,
    // which should find the cells already bound for the destination.
    _isDrawing = true;
    const bool isScrolling = ScrollTo(startIndex, options);
    _isDrawing = false;
    // In an animated scroll the cells follow the content, so that the window is never empty.
    DrawItemsFrom(isScrolling && IsInstant(options) ? startIndex : _headIndex);
    EndInstantScroll(options);
}

void ListBase::DrawItems(float startContentPosition, const ScrollSnapOptions& options) {
    _isDrawing = true;
    const float destination = ScrollTo(startContentPosition, options);
    _isDrawing = false;
    DrawItemsFrom(IsInstant(options) ? CalculateHeadIndex(destination) : _headIndex);
    EndInstantScroll(options);
}

void ListBase::UpdateSelection(int id, const ScrollSnapOptions& options) {
    while (id > 0 && !IsTopLeft(id))
        --id;
    DrawItems(id, options);
}

void ListBase::UpdateViews() {
    for (int i = 0; i < _listCount; ++i)
        FillCellAgain(i);
}

void ListBase::OnScroll(Vector2) {
    if (_dataCount == 0 || _listCount == 0)
        return;
    if (const auto across = _direction.across; _fillsLines && !_stretchesCells) {
        const float room = _viewPort->Size().*across - 2 * _padding.*across;
        // An exact comparison works because MeasureCell takes the width from the same function.
        // After SetItems the widths agree, so an OnScroll that it triggers does not start over.
        if (_itemSize.*across != ShareLine(room, _listItem->Size().*across, _spacing.*across)) // the window was resized
            return SetItems(_dataCount, GetContentPosition());
    }
    AddMissingCells();
    int first = Truncate((_direction.sign * GetContentPosition() - _padding.*Along()) / Pitch());
    // `first` is the first visible line, and the cells begin one line before it. After a jump, all of them are rebound.
    int aim = std::clamp(_lineWidth * (first - 1), 0, std::max(0, _dataCount - _listCount));
    if (std::abs(aim - _headIndex) >= _listCount)
        return DrawItemsFrom(aim);
    while (_headIndex / _lineWidth < first - 1 && LastListItemID() < _dataCount - 1)
        UpdateFirstListItem();
    while (_headIndex > 0 && (_headIndex - 1) / _lineWidth > first - 2)
        UpdateLastListItem();
}

// ---- scrolling

bool ListBase::ScrollTo(int index, const ScrollSnapOptions& options) {
    bool isScrolling = StartScroll(index, options);
    EndInstantScroll(options);
    return isScrolling;
}

float ListBase::ScrollTo(float contentPosition, const ScrollSnapOptions& options) {
    float destination = StartScroll(contentPosition, options);
    EndInstantScroll(options);
    return destination;
}

bool ListBase::StartScroll(int index, const ScrollSnapOptions& options) {
    if (_dataCount == 0)
        return false;
    const float line = Pitch() * float(index / _lineWidth), window = WindowLength(), padding = _padding.*Along();
    const float scrolled = _direction.sign * GetContentPosition();
    float destination = 0;
    switch (options.Mode) {
    case ScrollSnapMode::ClosestContentsRect:
        // A line before the window is aligned to its start and one beyond it to its end: with a
        // window of 300, a pitch of 100 and 200 scrolled, a line at 600 gives 400. A line in full
        // view starts no scroll.
        if (scrolled > line)
            destination = _direction.sign * line;
        else if (scrolled + window < line + Pitch())
            destination = _direction.sign * (line + Pitch() - window);
        else
            return false;
        break;
    case ScrollSnapMode::TopLeft:
        destination = _direction.sign * line;
        break;
    case ScrollSnapMode::Center:
        // Brings the middle of the cell to the middle of the window: a line at 600, padding 10,
        // cell length 90 and window 300 give 600 - 150 + 10 + 45 = 505 before the sign.
        destination =
            window / 2 < line + padding ? _direction.sign * (line - window / 2 + padding + _itemSize.*Along() / 2) : -1;
        break;
    case ScrollSnapMode::StoredPosition:
        destination = _storedPosition;
        break;
    }
    if (IsInstant(options)) { // goes no further than the end, from which the list would visibly slide back
        StartScroll(destination, options);
        return true;
    }
    _scrollTweener.Complete();
    if (options.SnapDuration < 0.1f) { // makes the scroll view report a movement even if the position is unchanged
        Vector2 place = _contentRectTransform->AnchoredPosition();
        place.*Along() = destination + 1;
        _contentRectTransform->SetAnchoredPosition(place);
    }
    StartTween(destination, options);
    return true;
}

float ListBase::StartScroll(float contentPosition, const ScrollSnapOptions& options) {
    if (_dataCount == 0)
        return 0;
    float end = std::max(0.f, _contentRectTransform->Size().*Along() - WindowLength());
    // The sign turns the position forward for the clamp and then back: with content 1000 and
    // window 300, -900 is limited to 700 and becomes -700.
    float destination = _direction.sign * std::clamp(_direction.sign * contentPosition, 0.f, end);
    _scrollTweener.Complete();
    StartTween(destination, options);
    return destination;
}

void ListBase::StartTween(float destination, const ScrollSnapOptions& options) {
    _scrollRect->StopMovement(); // a list that was flung would go on past the destination
    _scrollTweener = _direction.sign > 0 ? AnchoredMoveToY(Content(), destination, options.SnapDuration)
                                         : AnchoredMoveToX(Content(), destination, options.SnapDuration);
    // OnScroll runs once more at the end, so that the cells match the final position.
    _scrollTweener.SetDelay(options.DelayTime).SetEase(options.EaseType).TieTo(*this).OnComplete([this] {
        OnScroll({});
    });
}

void ListBase::EndInstantScroll(const ScrollSnapOptions& options) {
    if (!_isDrawing && IsInstant(options))
        _scrollTweener.Complete();
}

} // namespace Zarodor::List
