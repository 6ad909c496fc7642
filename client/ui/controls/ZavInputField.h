#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/InputField.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {

/// The game's text input field. It extends the engine's `InputField` with a length limit from the common values, a
/// notice of that limit during editing, and a check for characters that are missing in the font.
class ZavInputField : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/InputField";

    /// Publishes the text after each edit; by default only if it has changed.
    const Stream<std::string>& OnEndEdit() const { return _onEndEdit; }

    const std::string& Text() const { return _inputField->Text(); }
    /// Does not trigger `OnEndEdit`, and leaves alone what the player is typing.
    void SetText(const std::string& value);

    /// The common value with the limit. Without one, the limit of the template applies.
    CommonValueType CommonMaxLengthType() const { return _valueType; }
    void SetCommonMaxLengthType(CommonValueType value);

    /// Sets a text that typing replaces.
    void SetSuggestion(const std::string& value) {
        SetText(value);
        _inputField->SelectAtNextEdit();
    }

    void ActivateInputField() { _inputField->Activate(); }
    void SetInteractable(bool isInteractable);

    /// Whether the last edit was undone because of characters that are missing in the font.
    bool HasCleanup = false;

    void Awake() override;

    FIELDS(_targetName, own(_inputField), optional(_editIcon), _valueType, _ignoreSameTextNotify,
           _autoCharacterLimitAttention)

  private:
    void UpdateMaxLimit();
    Task<> EndEditAsync();

    std::string _targetName; ///< the name of the input, for the notice
    Ptr<InputField> _inputField;
    Ptr<GameObject> _editIcon;
    CommonValueType _valueType{};
    bool _ignoreSameTextNotify = true, _autoCharacterLimitAttention = true;
    Subject<std::string> _onEndEdit;
    std::string _editText; ///< the text at the start of the edit, or set since
};

} // namespace Zav
