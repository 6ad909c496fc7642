/*
 * Reduces fingers, selection and interactability to one state of a control and shows it. The
 * callbacks update the finger bits and then call Refresh, which takes the result of State and
 * hands it to ShowState if it differs from `_shown`. ShowState fades a tint or scales the control.
 * The selection is not stored here but read from Pointers.
 */
#include "engine/ui/controls/Selectable.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/DisabledColor.h"
#include "engine/ui/pointer/Pointers.h"

COMPONENT(engine::Selectable)

namespace engine {

// Ids wrap at 32: fingers 1 and 33 share bit 1.
static uint32_t BitOf(const PointerEvent& event) { return 1u << (event.id & 31); }

Color StateColors::Of(ControlState state) const {
    // The order must match ControlState, whose value is the index.
    const Color colors[] = {normal, highlighted, pressed, selected, disabled};
    Color color = colors[size_t(state)];
    return {color.r * multiplier, color.g * multiplier, color.b * multiplier, color.a * multiplier};
}

void Selectable::SetInteractable(bool value) {
    if (_isInteractable == value)
        return;
    _isInteractable = value;
    if (!value && IsSelected())
        Pointers::Select(nullptr);
    SwitchColors();
    Refresh();
}

void Selectable::SwitchColors() {
    // Controls can be nested; a DisabledColor that belongs to an inner control is left to that
    // one.
    for (auto& color : GetComponentsInChildren<DisabledColor>(true))
        if (color->GetComponentInParent<Selectable>() == Ptr<Selectable>(this))
            color->SetEnabled(!_isInteractable);
}

bool Selectable::CanReact() const {
    return _isInteractable && IsActiveAndEnabled() && CanvasGroup::On(gameObject()).isInteractable;
}

// The first match wins, so a selected control under a finger shows Pressed, and Selected again
// once the finger slides off.
ControlState Selectable::State() const {
    if (!CanReact())
        return ControlState::Disabled;
    if (IsPressed())
        return ControlState::Pressed;
    if (IsSelected())
        return ControlState::Selected;
    return _enteredBy ? ControlState::Highlighted : ControlState::Normal;
}

void Selectable::Select() { Pointers::Select(&gameObject()); }

bool Selectable::IsSelected() const { return Pointers::Selected() == Ptr<GameObject>(gameObject()); }

Ptr<Graphic> Selectable::TargetGraphic() const { return _targetGraphic ? _targetGraphic : GetComponent<Graphic>(); }

void Selectable::Refresh(bool isInstant) {
    // `_shown` may go stale while inactive; OnEnable catches up with an instant refresh.
    if (!IsActiveAndEnabled())
        return;
    ControlState state = State();
    if (state == _shown && !isInstant)
        return;
    _shown = state;
    ShowState(state, isInstant);
}

void Selectable::ShowState(ControlState state, bool isInstant) {
    if (_look == StateLook::Scale)
        Shrink(state == ControlState::Pressed, isInstant);
    else if (_look == StateLook::Color)
        if (auto graphic = TargetGraphic())
            graphic->FadeTint(_colors.Of(state), isInstant ? 0 : _colors.fadeDuration);
}

void Selectable::Shrink(bool isPressed, bool isInstant) {
    constexpr float Pressed = 0.96f, Duration = 0.08f;
    const float share = isPressed ? Pressed : 1;
    // Two running tweens would both write the share. The new one starts at the current share, so a
    // release halfway does not jump.
    _scaling.Stop();
    if (isInstant)
        SetShare(share);
    else
        _scaling = Tween::Between<float>(_share, share, Duration, [this](float value) { SetShare(value); })
                       .SetRealTime()
                       .TieTo(*this);
}

// The position makes up for the way the centre would move. With the centre 50 units right of the
// pivot and an own scale of 1, a share of 0.96 pulls it to 48, so the position moves 2 to the
// right. The own scale is read only at a share of 1, because otherwise the transform holds the
// shrunken one.
void Selectable::SetShare(float value) {
    if (value == _share)
        return;
    if (_share == 1)
        _ownScale = transform().LocalScale();
    const Vector3 middle = transform().IsRect() ? gameObject().rect().Rect().Center() : Vector2();
    const Vector3 way = transform().LocalRotation() * Vector3(middle.x * _ownScale.x, middle.y * _ownScale.y);
    transform().SetLocalPosition(transform().LocalPosition() + way * (_share - value));
    transform().SetLocalScale(_ownScale * value);
    _share = value;
}

void Selectable::OnEnable() {
    SwitchColors();
    Refresh(true);
}

void Selectable::OnDisable() {
    // A finger that was down must not still count when the control is enabled again.
    _pressedBy = _enteredBy = 0;
    Shrink(false, true);
    if (IsSelected())
        Pointers::Select(nullptr);
}

void Selectable::OnPointerDown(const PointerEvent& event) {
    _pressedBy |= BitOf(event);
    Refresh();
}

void Selectable::OnPointerUp(const PointerEvent& event) {
    _pressedBy &= ~BitOf(event);
    Refresh();
}

void Selectable::OnPointerEnter(const PointerEvent& event) {
    _enteredBy |= BitOf(event);
    Refresh();
}

void Selectable::OnPointerExit(const PointerEvent& event) {
    _enteredBy &= ~BitOf(event);
    Refresh();
}

} // namespace engine
