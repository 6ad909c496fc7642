/*
 * Couples a spinner and a text field in both directions. The field shows the formatted value,
 * switches to the bare number while selected, and passes a valid entry back to the spinner.
 */
#include "client/ui/controls/SpinnerInput.h"

#include "engine/core/Format.h"
#include "engine/core/Text.h"

#include <charconv>

namespace Zav {

void BindSpinnerInput(Ptr<Zarodor::UI::Spinner> spinner, Ptr<InputField> field, int valueWhenEmpty) {
    auto show = [spinner, field] { field->SetTextSilently(Format(spinner->Format(), spinner->IntValue())); };
    spinner->OnValueChanged().Subscribe(show).AddTo(*field);
    field->OnSelect().Subscribe([spinner, field] { field->SetTextSilently(std::to_string(spinner->IntValue())); });
    field->OnEndEdit().Subscribe([spinner, show, valueWhenEmpty](const std::string& typed) {
        const std::string text = ToHalfWidth(Trim(typed));
        int value = valueWhenEmpty;
        // On failure `from_chars` leaves `value` alone, so empty text yields `valueWhenEmpty`.
        // "12a" stops before the end and is rejected, as is a number too large for an int.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        if (text.empty() || (error == std::errc() && end == text.data() + text.size()))
            spinner->SetValue(float(value));
        // Also needed after rejected input, to replace it with the current value.
        show();
    });
}

} // namespace Zav
