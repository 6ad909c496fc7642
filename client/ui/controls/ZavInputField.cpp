/*
 * Wraps an input field so that an edit is checked, possibly undone, and then published.
 * `_editText` is the reference for all of this: it is taken on selection, replaced by `SetText`,
 * restored after a rejected edit and compared before publishing.
 */
#include "client/ui/controls/ZavInputField.h"

#include "client/app/popups/Popup.h"
#include "client/ui/controls/InputFieldAttention.h"
#include "shared/player/Enums.h"

COMPONENT(Zav::ZavInputField)

namespace Zav {

void ZavInputField::Awake() {
    _inputField->OnSelect().Subscribe([this](const std::string& text) {
        HasCleanup = false;
        _editText = text;
    });
    _inputField->OnEndEdit().Subscribe([this] { EndEditAsync().Forget(); });
    if (_autoCharacterLimitAttention)
        UpdateMaxLimit();
}

void ZavInputField::SetText(const std::string& value) {
    // Must be evaluated before `_editText` is overwritten. If the player has already typed, only
    // the reference changes, and the end of the edit is compared with the new value.
    const bool isUntouched = !_inputField->IsEditing() || Text() == _editText;
    _editText = value;
    if (isUntouched)
        _inputField->SetText(value);
}

void ZavInputField::SetCommonMaxLengthType(CommonValueType value) {
    _valueType = value;
    UpdateMaxLimit();
}

void ZavInputField::SetInteractable(bool isInteractable) {
    _inputField->SetInteractable(isInteractable);
    if (_editIcon)
        _editIcon->SetActive(isInteractable);
}

void ZavInputField::UpdateMaxLimit() {
    // Without a row the field keeps its present limit; a limit of 0 or less gets no notice.
    if (const auto row = CommonValueMaster::GetOrDefault(_valueType))
        _inputField->SetCharacterLimit(row->Value);
    if (const int limit = _inputField->CharacterLimit(); limit > 0)
        InputFieldAttention::Set(*_inputField, _targetName, limit, 0);
}

Task<> ZavInputField::EndEditAsync() {
    if (!TextLayout::CanShow(Text())) {
        // The edit is undone before the popup opens, because the tap that ended it may press a button that reads the
        // text.
        HasCleanup = true;
        SetText(_editText);
        co_await Popup().ShowApiErrorPopupAsync(int(ApiStatusCode::StringNGWordIncluded));
    }
    // The component may have been destroyed while the popup was open. After an undone edit the
    // text equals `_editText`, so by default nothing is published.
    if (IsAlive() && (!_ignoreSameTextNotify || Text() != _editText))
        _onEndEdit.Publish(std::string(Text()));
}

} // namespace Zav
