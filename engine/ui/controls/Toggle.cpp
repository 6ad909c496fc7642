/*
 * Flips a value on a tap and keeps at most one toggle of a group on. Set does the work for taps,
 * code and SetGroup: it records the toggle in the group, turns off the previous one, and then
 * updates the mark, the faces and the listeners.
 */
#include "engine/ui/controls/Toggle.h"

#include "engine/ui/controls/ToggleFace.h"

COMPONENT(engine::Toggle)
COMPONENT(engine::ToggleGroup)

namespace engine {

// A toggle that turns off stays in `_current`, hence the check of IsOn.
Ptr<Toggle> ToggleGroup::Current() const { return _current && _current->IsOn() ? _current : nullptr; }

void Toggle::Awake() {
    // A template may turn on several toggles of a group; only the first stays on.
    if (_isOn && _group) {
        auto current = _group->Current();
        if (current && current.Get() != this)
            _isOn = false;
        else
            _group->_current = *this;
    }
    ShowMark();
}

void Toggle::SetGroup(Ptr<ToggleGroup> value) {
    _group = value;
    if (_isOn && _group) {
        _isOn = false; // turned on again, so that the group knows about it
        Set(true, false);
    }
}

void Toggle::Set(bool value, bool tells) {
    if (_isOn == value)
        return;
    if (value && _group) {
        // The previous toggle must be read before `_current` is overwritten. While its listeners
        // run, this toggle is not on yet, so Current returns none.
        auto before = _group->Current();
        _group->_current = *this;
        if (before && before.Get() != this)
            before->Set(false, tells);
    }
    _isOn = value;
    ShowMark();
    for (const auto& face : gameObject().GetComponents<ToggleFace>())
        face->Show(value);
    if (tells)
        _onChanged.Publish(value);
}

void Toggle::ShowMark() {
    if (_mark)
        _mark->SetTint(_mark->Tint().WithAlpha(_isOn ? 1 : 0));
}

void Toggle::OnPointerClick(const PointerEvent&) {
    // In a group that does not allow none, a tap on the active toggle does nothing.
    if (!CanReact() || (_isOn && _group && !_group->AllowsNone()))
        return;
    SetOn(!_isOn);
}

void Toggle::FieldsChanged() {
    Selectable::FieldsChanged();
    ShowMark();
}

} // namespace engine
