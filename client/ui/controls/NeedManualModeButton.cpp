/*
 * Lets a tap through outside simple mode and answers it with an explanatory popup inside it.
 */
#include "client/ui/controls/NeedManualModeButton.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"

COMPONENT(Zav::NeedManualModeButton)

namespace Zav {

void NeedManualModeButton::Initialize(bool setPopup, std::optional<DefinedGameTextType> textType) {
    if (!setPopup)
        return;
    // Handlers from an earlier call are dropped first; otherwise one tap would be answered twice.
    _button->OnClick().Clear();
    AddSE(_button->OnClick()).Subscribe([this, textType] {
        // The mode is read at the tap, so a changed option counts without another `Initialize`.
        if (!AssistOption::Current().IsSimpleMode)
            return _onClickManualButton.Publish();
        const std::string text = textType ? ToText(*textType) : "";
        Popup()
            .ShowOkPopupAsync(text.empty() ? ToText(DefinedGameTextType::ManualModeOptionRequiredText) : text)
            .Forget();
    });
}

void NeedManualModeButton::ChangeValue(bool isLocked) {
    _button->SetEnabled(isLocked);
    _lockObject->SetActive(isLocked);
}

} // namespace Zav
