/*
 * Scales a numeric option between its stored and shown value, and asks before the reset button
 * restores the default.
 */
#include "client/live/options/OptionSpinnerItem.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::OptionSpinnerItem)

namespace Zav {

void OptionSpinnerItem::Initialize(float defaultValue) {
    AddSE(*_spinner);
    ResetSpinner(defaultValue);
}

void OptionSpinnerItem::ResetSpinner(float defaultValue) {
    _resetButton->OnClick().Replace([this, defaultValue] { ConfirmResetAsync(defaultValue).Forget(); });
}

Stream<float> OptionSpinnerItem::OnChanged() const {
    // For a percentage, a shown 150 is published as 1.5. The scale is captured once, when the
    // stream is made.
    return _spinner->OnValueChanged().Select([scale = Scale()](float shown) { return shown / scale; });
}

Task<> OptionSpinnerItem::ConfirmResetAsync(float defaultValue) {
    if (co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::ConfirmResetToDefault))
        SetValue(defaultValue);
}

} // namespace Zav
