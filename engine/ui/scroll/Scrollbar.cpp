/*
 * Converts between a value from 0 to 1 and the place of a handle on its track. The setters clamp
 * and redraw through Show. A press records the grip, which ValueAt uses again for each later drag.
 */
#include "engine/ui/scroll/Scrollbar.h"

COMPONENT(engine::Scrollbar)

namespace engine {

void Scrollbar::SetValue(float value) {
    const float before = _value;
    SetValueSilently(value);
    if (_value != before)
        _onChanged.Publish(_value);
}

void Scrollbar::SetValueSilently(float value) {
    _value = Clamp01(value);
    Show();
}

void Scrollbar::SetHandleSize(float value) {
    _handleSize = Clamp01(value);
    Show();
}

void Scrollbar::Show() {
    const float start = _value * (1 - _handleSize);
    if (_handle)
        Track().Span(*_handle, start, start + _handleSize);
}

void Scrollbar::OnEnable() {
    Selectable::OnEnable();
    Show();
}

void Scrollbar::FieldsChanged() {
    Selectable::FieldsChanged();
    Show();
}

float Scrollbar::ValueAt(const PointerEvent& event) const {
    // A handle that fills the bar has no room to move, and the division would be by zero.
    return _handleSize < 1 ? (Track().At(event) + _grip) / (1 - _handleSize) : 0;
}

void Scrollbar::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (!CanReact())
        return;
    const float start = _value * (1 - _handleSize), place = Track().At(event);
    const bool isOnHandle = place >= start && place <= start + _handleSize;
    // On the handle, the grip prevents a jump: value 0.5 and size 0.2 put its start at 0.4, so a
    // press at 0.5 gives -0.1. Elsewhere the handle centres on the finger.
    _grip = isOnHandle ? start - place : -_handleSize / 2;
    if (!isOnHandle)
        SetValue(ValueAt(event));
}

void Scrollbar::OnDrag(const PointerEvent& event) {
    if (CanReact())
        SetValue(ValueAt(event));
}

} // namespace engine
