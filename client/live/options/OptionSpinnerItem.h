#pragma once
#include "client/Namespace.h"
#include "framework/ui/Spinner.h"

namespace Zav {

// Delays are stored in milliseconds and shown in hundredths of a second. In single precision, every value that is shown
// converts back exactly.
inline float ToShownDelay(int milliseconds) { return float(milliseconds) / 10.0f; }
inline int ToMilliseconds(float shownDelay) { return Truncate(shownDelay * 10.0f); }

/// A numeric option with a button that restores its default.
class OptionSpinnerItem : public Component {
  public:
    void Initialize(float defaultValue = 1);
    /// Sets the value that the reset button restores.
    void ResetSpinner(float defaultValue = 1);

    float Value() const { return _spinner->Value() / Scale(); }
    void SetValue(float value) { _spinner->SetValue(value * Scale()); }
    /// Publishes the current value, then each change.
    Stream<float> OnChanged() const;
    Zarodor::UI::Spinner& Spinner() const { return *_spinner; }

    FIELDS(_isPercentage, _spinner, _resetButton)

  private:
    float Scale() const { return _isPercentage ? 100 : 1; }
    Task<> ConfirmResetAsync(float defaultValue);

    bool _isPercentage = false;
    Ptr<Zarodor::UI::Spinner> _spinner;
    Ptr<Button> _resetButton;
};

} // namespace Zav
