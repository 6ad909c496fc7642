#pragma once
#include "engine/input/Keyboard.h"
#include "engine/ui/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

class CaretMarks;

/// A text input. It is edited while selected: from a tap on it until something else is pressed.
class InputField final : public Selectable {
  public:
    const std::string& Text() const { return _text; }
    /// Notifies listeners if the text changes.
    void SetText(const std::string& value) { Set(value, true); }
    /// Sets the text without notifying listeners.
    void SetTextSilently(const std::string& value) { Set(value, false); }

    /// The maximum length in UTF-16 units (see `CountUnits`); 0 for no limit.
    int CharacterLimit() const { return _characterLimit; }
    void SetCharacterLimit(int value);

    /// Shows dots in place of the characters.
    void SetPassword(bool value);
    /// Enter begins a new line instead of ending the edit.
    void SetMultiLine(bool value) { _isMultiLine = value; }

    /// Starts editing.
    void Activate() { Select(); }
    bool IsEditing() const { return _isEditing; }
    void MoveCaretToEnd();
    /// Selects the whole text when the next edit begins, so that typing replaces it.
    void SelectAtNextEdit() { _selectsAtNextEdit = true; }

    // Each event carries the current text.
    const Event<std::string>& OnChanged() const { return _onChanged; }
    const Event<std::string>& OnSelect() const { return _onSelect; }
    /// Fires when editing ends, before the click that ended it.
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
    void Set(std::string value, bool tells);
    void TakeEvents();
    void TakeKey(TextKey key, bool isExtending);
    /// Replaces the selection with as much of the text as the limit allows.
    void Insert(std::string text);
    /// Makes the composition part of the text, because the input method is about to forget it.
    void KeepComposition();
    /// The whole text, with this in place of the selection.
    std::string TextWith(const std::string& inserted) const;
    void MoveCaret(int to, bool isExtending);
    std::string Selection() const;

    void Show();
    void ShowMarks();
    /// The caret's rectangle before a character; one past the last is the end of the text.
    Rect EdgeOf(int character) const;
    int CharacterAt(Vector2 place) const;
    /// Scrolls a long text to keep the caret visible.
    void Follow(const Rect& caret);

    Ptr<Label> _label;
    Ptr<Graphic> _placeholder; ///< shown while the text is empty
    std::string _text;
    int _characterLimit = 0;
    bool _isPassword = false, _isMultiLine = false;

    bool _isEditing = false, _selectsAtNextEdit = false;
    std::string _composing;        ///< the input method's current composition, shown in place of the selection
    int _caret = 0, _anchor = 0;   ///< in characters; the text between them is selected
    Ptr<CaretMarks> _marks;        ///< only while it is edited
    Vector2 _restingPlace, _shift; ///< of the label
    Disposable _backKey, _focus;

    Event<std::string> _onChanged{*this}, _onSelect{*this}, _onEndEdit{*this}, _onDeselect{*this};
};

} // namespace engine
