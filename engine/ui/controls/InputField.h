#pragma once
#include "engine/input/Keyboard.h"
#include "engine/ui/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

/// A text that the player writes. It is edited while it is selected: from a tap on it until something else is pressed.
class InputField final : public Selectable {
  public:
    const std::string& Text() const { return _text; }
    /// Tells its listeners when that changes it.
    void SetText(const std::string& value) { Set(value, true); }
    /// The same without telling anyone.
    void SetTextSilently(const std::string& value) { Set(value, false); }

    /// The longest text, in the units that the server counts; 0 for any length. See `CountUnits`.
    int CharacterLimit() const { return _characterLimit; }
    void SetCharacterLimit(int value);

    /// Shows dots in place of the characters.
    void SetPassword(bool value);
    /// Enter begins a new line instead of ending the edit.
    void SetMultiLine(bool value) { _isMultiLine = value; }

    /// Begins to edit.
    void Activate() { Select(); }
    bool IsEditing() const { return _isEditing; }
    void MoveCaretToEnd();

    /// Where the text is shown.
    Ptr<Label> GetLabel() const { return _label; }

    // All tell the text as it is then.
    const Event<std::string>& OnChanged() const { return _onChanged; }
    const Event<std::string>& OnSelect() const { return _onSelect; }
    /// The player is done. It comes before the click that ended the edit.
    const Event<std::string>& OnEndEdit() const { return _onEndEdit; }
    const Event<std::string>& OnDeselect() const { return _onDeselect; }

    void Awake() override;
    void Update() override;
    void FieldsChanged() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnSelectionGained() override;
    void OnSelectionLost() override;

    MORE_FIELDS(Selectable, optional(_label), optional(_placeholder), _text, _characterLimit, _isPassword, _isMultiLine)

  private:
    class Marks;

    void Set(std::string value, bool tells);
    void TakeEvents();
    void TakeKey(TextKey key, bool isExtending);
    /// Puts a text in the place of what is selected, as much of it as the limit allows.
    void Insert(std::string text);
    void MoveCaret(int to, bool isExtending);
    std::string Selection() const;

    void Show();
    void ShowMarks();
    /// The edge of a character, as an upright line in the label; the one behind the last is that of the end.
    Rect EdgeOf(int character) const;
    int CharacterAt(Vector2 place) const;
    /// Moves a text that is longer than its rectangle, so that the caret is seen.
    void Follow(const Rect& caret);

    Ptr<Label> _label;
    Ptr<Graphic> _placeholder; ///< seen while there is no text
    std::string _text;
    int _characterLimit = 0;
    bool _isPassword = false, _isMultiLine = false;

    bool _isEditing = false;
    std::string _composing;        ///< what the input method has so far; it stands at the caret
    int _caret = 0, _anchor = 0;   ///< in characters; what lies between them is selected
    Ptr<Marks> _marks;             ///< only while it is edited
    Vector2 _restingPlace, _shift; ///< of the label
    Disposable _backKey;

    Event<std::string> _onChanged{*this}, _onSelect{*this}, _onEndEdit{*this}, _onDeselect{*this};
};

} // namespace engine
