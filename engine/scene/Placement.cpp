/*
 * Collects the words for position and size from a template and converts them to anchors, pivot and
 * size of a rectangle. Take stores one entry, Lay puts another placement on top, and Apply writes
 * the result. Both axes share the same code, and values that were not given stay empty, which Lay
 * and Apply distinguish from zero.
 */
#include "engine/scene/Placement.h"

#include "engine/scene/ValueReader.h"

namespace engine {
namespace {

template <class T> T Read(const TextEntry& entry) {
    T result{};
    ValueReader().Read(entry.value, TypeOf<T>(), &result);
    return result;
}

} // namespace

bool Placement::Take(const TextEntry& entry) {
    const std::string& name = entry.name;
    // An edge without a value means distance 0, so "left" alone touches the left edge. "width"
    // without a value is not accepted.
    bool isWord = entry.value.form == TextValue::Form::None;
    auto distance = [&] { return isWord ? 0 : Read<float>(entry); };
    if (name == "left")
        _x.low = distance();
    else if (name == "right")
        _x.high = distance();
    else if (name == "bottom")
        _y.low = distance();
    else if (name == "top")
        _y.high = distance();
    else if (isWord && name == "center")
        _x.isCentered = _y.isCentered = true;
    else if (isWord && name == "stretch")
        _x.low = _x.high = _y.low = _y.high = 0;
    else if (isWord)
        return false;
    else if (name == "width")
        _x.size = Read<float>(entry);
    else if (name == "height")
        _y.size = Read<float>(entry);
    else if (name == "size") {
        auto size = Read<Vector2>(entry);
        _x.size = size.x;
        _y.size = size.y;
    } else if (name == "x")
        _x.offset = Read<float>(entry);
    else if (name == "y")
        _y.offset = Read<float>(entry);
    else if (name == "pivot")
        _pivot = Read<Vector2>(entry);
    else
        return false;
    return true;
}

void Placement::Lay(const Placement& other) {
    _x.Lay(other._x);
    _y.Lay(other._y);
    if (other._pivot)
        _pivot = other._pivot;
}

void Placement::Axis::Lay(const Axis& other) {
    if (other.low && other.high && other.size)
        throw Error("two opposite edges and a size contradict one another");
    // Example: with edges 10 and 20, a new low edge of 5 gives 5 and 20. If a size comes with it,
    // the branch below drops the high edge instead.
    if (low && high && !other.size && !other.isCentered && other.low.has_value() != other.high.has_value()) {
        // Moves one edge of a stretched rectangle. Without a size, the rectangle must stay stretched.
        (other.low ? low : high) = other.low ? other.low : other.high;
    } else if (other.low || other.high || other.isCentered || (other.size && low && high)) {
        // Replaces the attachment as a whole, including what `other` leaves empty. A size alone on
        // a stretched axis thus removes both edges, and Apply centres the rectangle.
        low = other.low;
        high = other.high;
        isCentered = other.isCentered;
    }
    if (other.size || (low && high))
        size = other.size;
    if (other.offset)
        offset = other.offset;
}

void Placement::Apply(RectTransform& rect) const {
    // Set before the axes, which read the pivot back and may change their own half of it.
    rect.SetPivot(_pivot.value_or(Vector2(0.5f, 0.5f)));
    _x.Apply(&Vector2::x, rect, _pivot.has_value());
    _y.Apply(&Vector2::y, rect, _pivot.has_value());
}

void Placement::Axis::Apply(float Vector2::* axis, RectTransform& rect, bool isPivotGiven) const {
    constexpr float UnknownSize = 100; // of objects that are sized by their content
    Vector2 min = rect.AnchorMin(), max = rect.AnchorMax(), pivot = rect.Pivot(), position = rect.AnchoredPosition(),
            delta = rect.SizeDelta();
    if ((low && high) || (!low && !high && !size && !isCentered)) {
        min.*axis = 0;
        max.*axis = 1;
        // Edges of 10 and 20 give a delta of -30, and with a pivot of 0.5 a position of 10 - 15 =
        // -5.
        delta.*axis = -(low.value_or(0) + high.value_or(0));
        position.*axis = low.value_or(0) + delta.*axis * pivot.*axis;
    } else {
        if (!size && !isPivotGiven && (low || high))
            pivot.*axis = low ? 0 : 1; // so that it grows away from its edge
        min.*axis = max.*axis = low ? 0 : high ? 1 : 0.5f;
        delta.*axis = size.value_or(UnknownSize);
        // The position is that of the pivot, measured from the anchor. With a size of 100 and a
        // pivot of 0.5, a high edge of 20 gives -20 - 50 = -70.
        position.*axis = low    ? *low + delta.*axis * pivot.*axis
                         : high ? -*high - delta.*axis * (1 - pivot.*axis)
                                : delta.*axis * (pivot.*axis - 0.5f);
    }
    position.*axis += offset.value_or(0);
    rect.SetAnchors(min, max);
    rect.SetPivot(pivot);
    rect.SetSizeDelta(delta);
    rect.SetAnchoredPosition(position);
}

} // namespace engine
