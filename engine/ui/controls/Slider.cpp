/*
 * Keeps a number within bounds and places the fill and the handle to match. Changes from code and
 * from fingers both go through Set, which rounds, clamps, shows and then publishes. A press stores
 * the grip and the old value, which the drag and the release rely on.
 */
#include "engine/ui/controls/Slider.h"

COMPONENT(engine::Slider)

namespace engine {

void Slider::Set(float value, bool tells) {
    // Rounding comes before clamping, so a fractional bound wins: with a maximum of 2.5, 2.7
    // becomes 3 and then 2.5.
    if (_isWhole)
        value = std::nearbyint(value);
    // std::clamp needs ordered bounds; if they are reversed, the value is pinned to `_min`.
    value = std::clamp(value, _min, std::max(_min, _max));
    if (_value == value)
        return;
    _value = value;
    Show();
    if (tells)
        _onChanged.Publish(value);
}

void Slider::SetBounds(float min, float max) {
    _min = min;
    _max = max;
    SetValue(_value);
    // Even an unchanged value has a new place between new bounds, and Set returns early for it.
    Show();
}

void Slider::SetWholeNumbers(bool value) {
    _isWhole = value;
    SetValue(_value);
}

void Slider::Show() {
    const float place = NormalizedValue();
    if (_fill)
        SlideTrack::Of(_fill, *this, _direction).Span(*_fill, 0, place);
    if (_handle)
        SlideTrack::Of(_handle, *this, _direction).Span(*_handle, place, place);
}

void Slider::OnEnable() {
    Selectable::OnEnable();
    Show();
}

void Slider::FieldsChanged() {
    Selectable::FieldsChanged();
    Show();
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (!CanReact())
        return;
    _isHeld = true;
    _valueBefore = _value;
    // A handle that is dragged must not jump to the finger.
    auto place = _handle ? event.PositionIn(*_handle) : std::nullopt;
    const bool isOnHandle = place && _handle->Rect().Contains(*place);
    // With the handle at 0.5 and the finger at 0.53, the grip is -0.03; a drag to 0.63 then gives
    // 0.6.
    _grip = isOnHandle ? NormalizedValue() - Track().At(event) : 0;
    if (!isOnHandle)
        SetNormalizedValue(Track().At(event));
}

void Slider::OnDrag(const PointerEvent& event) {
    if (CanReact())
        SetNormalizedValue(Track().At(event) + _grip);
}

void Slider::OnPointerUp(const PointerEvent& event) {
    Selectable::OnPointerUp(event);
    // A press that was refused in OnPointerDown neither restores nor publishes anything here.
    if (!std::exchange(_isHeld, false))
        return;
    if (event.isDragging && event.dragged != Ptr<GameObject>(gameObject())) // the finger scrolls the list around it
        SetValue(_valueBefore);
    else
        _onRelease.Publish(_value);
}

} // namespace engine
