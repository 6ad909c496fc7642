/*
 * Keeps the shown text and the state of the buttons in step with a number. Clicks and callers
 * change the value through SetValue, the value notifies its subscribers, and the subscription made
 * in Awake calls Render. Changes that leave the value alone, such as a new format or a wider
 * bound, have to call Render themselves.
 */
#include "framework/ui/Spinner.h"

#include "engine/core/Format.h"
#include "engine/core/Rounding.h"

COMPONENT(Zarodor::UI::Spinner)

namespace Zarodor::UI {

void Spinner::SetValue(float value) {
    // Rounding comes before clamping, so a bound wins even if it is not round itself: with 0
    // digits and a maximum of 2.5, 2.7 becomes 3 and then 2.5.
    if (_isRoundedValue)
        value = float(RoundHalfToEven(double(value), _roundDigits));
    _value.SetValue(Clamped(value));
}

int Spinner::IntValue() const { return Truncate(RoundHalfToEven(double(Value()))); }

void Spinner::SetBound(float& bound, float value) {
    if (bound == value)
        return;
    bound = value;
    // A value that the new bound cuts off is drawn through its subscription. Otherwise nothing
    // would be notified, though the buttons depend on the bounds too.
    if (float clamped = Clamped(Value()); clamped != Value())
        _value.SetValue(clamped);
    else
        Render();
}

void Spinner::SetFormat(std::string value) {
    if (value == _format)
        return;
    _format = std::move(value);
    Render();
}

void Spinner::Render() {
    const float value = Value();
    const bool canGrow = value < _max, canShrink = _min < value;
    auto set = [](const Ptr<Button>& button, bool interactable) {
        if (button)
            button->SetInteractable(interactable);
    };
    set(_maxButton, canGrow);
    set(_minButton, canShrink);
    for (auto& button : _addButtons)
        set(button, canGrow);
    for (auto& button : _subButtons)
        set(button, canShrink);
    // With the sign switched on, 5 in the format "{0}" is formatted by "+{0}" as "+5"; zero and
    // negative values get no plus.
    if (_valueText)
        _valueText->SetText(engine::Format((value > 0 && _addSign ? "+" : "") + _format, value));
}

void Spinner::SetInteractive(bool interactable) {
    for (auto* buttons : {&_addButtons, &_subButtons})
        for (auto& button : *buttons)
            if (button)
                button->SetInteractable(interactable);
    for (auto& button : {_minButton, _maxButton})
        if (button)
            button->SetInteractable(interactable);
}

void Spinner::Awake() {
    if (_minButton)
        _minButton->OnClick().Subscribe([this] { SetValue(_min); }).AddTo(*this);
    if (_maxButton)
        _maxButton->OnClick().Subscribe([this] { SetValue(_max); }).AddTo(*this);
    _value.Subscribe([this] { Render(); }).AddTo(*this);
    if (Wire(_addButtons, 1))
        Wire(_subButtons, -1);
}

bool Spinner::Wire(std::vector<Ptr<Button>>& buttons, float sign) {
    for (size_t i = 0; i < buttons.size(); ++i) {
        if (i >= _steps.size())
            return false;
        // The step is looked up at the click, so steps set later apply to buttons already wired; a
        // list that has become too short makes `at` throw.
        if (buttons[i])
            buttons[i]->OnClick().Subscribe([this, i, sign] { SetValue(Value() + sign * _steps.at(i)); }).AddTo(*this);
    }
    return true;
}

} // namespace Zarodor::UI
