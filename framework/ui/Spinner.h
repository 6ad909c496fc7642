#pragma once
#include "engine/core/Stream.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/Namespace.h"

namespace Zarodor::UI {

/// A number between two bounds, with buttons that change it in steps and buttons that jump to a bound.
class Spinner : public Component {
  public:
    /// The current value, then each change.
    const Stream<float>& OnValueChanged() const { return _value; }
    float Value() const { return _value.Value(); }
    /// Rounds the value if so configured, and clamps it.
    void SetValue(float value);
    /// The nearest integer; a half goes to the even one.
    int IntValue() const;
    /// Stores the value without rounding or clamping.
    void SetIntValue(int value) { _value.SetValue(float(value)); }

    const std::vector<float>& Steps() const { return _steps; }
    void SetSteps(std::vector<float> value) { _steps = std::move(value); }
    float Min() const { return _min; }
    void SetMin(float value) { SetBound(_min, value); }
    float Max() const { return _max; }
    void SetMax(float value) { SetBound(_max, value); }
    const std::string& Format() const { return _format; }
    void SetFormat(std::string value);

    void Render();
    /// Overrides the buttons' state until the next `Render`.
    void SetInteractive(bool interactable);

    void Awake() override;

    FIELDS(_value, _min, _max, _minButton, _maxButton, many(1, _addButtons), many(1, _subButtons), _steps, _format,
           _addSign, _valueText, _isRoundedValue, _roundDigits)

  private:
    void SetBound(float& bound, float value);
    float Clamped(float value) const { return value < _min ? _min : value > _max ? _max : value; }
    /// Wires buttons up to the first that has no step.
    bool Wire(std::vector<Ptr<Button>>& buttons, float sign);

    ReactiveProperty<float> _value{0};
    float _min = 0, _max = 0;
    Ptr<Button> _minButton, _maxButton;
    std::vector<Ptr<Button>> _addButtons, _subButtons;
    std::vector<float> _steps;
    std::string _format = "{0}";
    bool _addSign = false;
    Ptr<Label> _valueText;
    bool _isRoundedValue = false;
    int _roundDigits = 0;
};

} // namespace Zarodor::UI
