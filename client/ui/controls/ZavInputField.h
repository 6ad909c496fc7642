#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/InputField.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {

/// The game's free-text field. It adds to the engine's `InputField` a length limit from the common values, a notice of
/// that limit while it is edited, and the refusal of characters that the font cannot draw.
class ZavInputField : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/controls/InputField";

    /// The text of each finished edit; by default only when the edit changed it.
    const Stream<std::string>& OnEndEdit() const { return _onEndEdit; }

    const std::string& Text() const { return _inputField->Text(); }
    /// Does not notify `OnEndEdit`.
    void SetText(const std::string& value) { _inputField->SetText(value); }

    /// The common value that holds the limit. Without one, the limit of the template applies.
    CommonValueType CommonMaxLengthType() const { return _valueType; }
    void SetCommonMaxLengthType(CommonValueType value);

    void ActivateInputField() { _inputField->Activate(); }
    void SetInteractable(bool isInteractable);

    /// Whether the last edit was undone because of characters that the font cannot draw.
    bool HasCleanup = false;

    void Awake() override;

    FIELDS(_targetName, own(_inputField), optional(_editIcon), _valueType, _ignoreSameTextNotify,
           _autoCharacterLimitAttention)

  private:
    void UpdateMaxLimit();
    Task<> EndEditAsync();

    std::string _targetName; ///< what is entered, for the notice
    Ptr<InputField> _inputField;
    Ptr<GameObject> _editIcon;
    CommonValueType _valueType{};
    bool _ignoreSameTextNotify = true, _autoCharacterLimitAttention = true;
    Subject<std::string> _onEndEdit;
    std::string _editText; ///< the text when the edit began
};

} // namespace Zav
