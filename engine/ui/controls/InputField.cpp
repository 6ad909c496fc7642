/*
 * Edits text with the events of the keyboard while the field is selected, and keeps the label, the
 * placeholder and the caret in step. Gaining the selection begins the edit, Update takes the
 * events, and losing the selection ends it. Typing and deleting both go through Insert, which
 * replaces the selection and passes the result to Set. `_caret` and `_anchor` are positions in
 * characters, and the text between them is selected. `_composing` is unfinished input that is
 * shown at the caret but is not part of `_text` yet.
 */
#include "engine/ui/controls/InputField.h"

#include "engine/core/Text.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/Clipboard.h"
#include "engine/input/BackKey.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pointer/Pointers.h"

COMPONENT(engine::InputField)

namespace engine {

/// Draws the caret and the selection over the text.
class CaretMarks final : public Graphic {
  public:
    std::vector<Rect> places; ///< from the lower left corner

  protected:
    void Fill(Mesh& mesh) const override {
        const Vector2 corner = rect().Rect().Min();
        const Color32 color = Color32::From(Color());
        for (const Rect& place : places) {
            const Vector2 min = corner + place.Min(), max = corner + place.Max();
            mesh.AddQuad(
                {{min, {}, color}, {{min.x, max.y}, {}, color}, {max, {}, color}, {{max.x, min.y}, {}, color}});
        }
    }
};

void InputField::Awake() {
    // Typed tags must appear as they are, and each character of the text needs its counterpart in
    // the layout.
    if (_label)
        _label->SetHasTags(false);
    Show();
}

void InputField::FieldsChanged() {
    Selectable::FieldsChanged();
    Show();
}

void InputField::SetCharacterLimit(int value) {
    _characterLimit = value;
    // Setting the same text again cuts it to the new limit.
    SetText(_text);
}

void InputField::SetPassword(bool value) {
    _isPassword = value;
    Show();
}

void InputField::Set(std::string value, bool tells) {
    if (_characterLimit > 0)
        value = CutToUnits(value, size_t(_characterLimit));
    if (_text == value)
        return;
    _text = std::move(value);
    const int end = int(CountCharacters(_text));
    // Both must fit the new text before Show places the marks by them. Listeners are told last,
    // when everything is consistent.
    _caret = std::min(_caret, end);
    _anchor = std::min(_anchor, end);
    Show();
    if (tells)
        _onChanged.Publish(_text);
}

void InputField::MoveCaretToEnd() { MoveCaret(int(CountCharacters(_text)), false); }

// ---- editing

void InputField::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    // Without this flag, the press that selects the whole text would at once collapse the
    // selection. It is cleared here, so the next press places the caret.
    const bool keepsSelection = std::exchange(_selectsAtNextEdit, false); // the press has begun the edit
    if (!_isEditing || !_label || keepsSelection || !_composing.empty())
        return;
    if (auto place = event.PositionIn(_label->transform()))
        MoveCaret(CharacterAt(*place - _label->rect().Rect().Min()), false);
}

void InputField::OnSelectionGained() {
    Selectable::OnSelectionGained();
    if (!CanReact())
        return;
    // Must be set before the caret moves, as ShowMarks draws nothing outside an edit.
    _isEditing = true;
    _backKey = BackKey::Listen([] {
        Pointers::Select(nullptr);
        return true;
    });
    // Input that is still being composed becomes part of the text when the application loses the
    // focus.
    _focus = ApplicationEvents::Focused().Subscribe([this](bool hasFocus) {
        if (!hasFocus)
            KeepComposition();
    });
    const Vector2 min = Canvas::ToScreen(transform(), gameObject().rect().Rect().Min());
    const Vector2 max = Canvas::ToScreen(transform(), gameObject().rect().Rect().Max());
    Keyboard::Open(Rect::FromCorners(min, max));
    MoveCaretToEnd();
    if (_selectsAtNextEdit)
        TakeKey(TextKey::SelectAll, false);
    _onSelect.Publish(_text);
}

void InputField::OnSelectionLost() {
    Selectable::OnSelectionLost();
    if (!_isEditing)
        return;
    TakeEvents(); // handles this frame's events, which came before whatever ended the edit
    // Comes before the end is published, so listeners receive the text with the composed part.
    KeepComposition();
    // Show must find the edit ended, as it then removes the marks.
    _isEditing = _selectsAtNextEdit = false;
    _backKey.Dispose();
    _focus.Dispose();
    Keyboard::Close();
    Show();
    _onEndEdit.Publish(_text);
    _onDeselect.Publish(_text);
}

void InputField::Update() {
    if (_isEditing)
        TakeEvents();
}

void InputField::TakeEvents() {
    for (auto& event : Keyboard::Take()) {
        if (!_isEditing) // an earlier event has ended it
            return;
        if (event.kind == TextEvent::Kind::Typed)
            Insert(event.text);
        else if (event.kind == TextEvent::Kind::Pressed)
            TakeKey(event.key, event.isExtending);
        else {
            // Each event brings the whole composition, which replaces the previous one.
            _composing = event.text;
            Show();
        }
    }
}

void InputField::TakeKey(TextKey key, bool isExtending) {
    const int end = int(CountCharacters(_text));
    const bool isSelecting = _caret != _anchor;
    switch (key) {
    case TextKey::Left:
        // Without extending, an arrow key first collapses a selection to its edge: from 2 to 5,
        // Left goes to 2 and Right to 5.
        return MoveCaret(isSelecting && !isExtending ? std::min(_caret, _anchor) : _caret - 1, isExtending);
    case TextKey::Right:
        return MoveCaret(isSelecting && !isExtending ? std::max(_caret, _anchor) : _caret + 1, isExtending);
    case TextKey::Up:
    case TextKey::Down: {
        if (!_label)
            return;
        // Looks for the character nearest to a point one line height above or below the caret's
        // middle.
        const Rect edge = EdgeOf(_caret);
        const float step = key == TextKey::Up ? edge.height : -edge.height;
        return MoveCaret(CharacterAt({edge.x, edge.Center().y + step}), isExtending);
    }
    case TextKey::Home:
        return MoveCaret(0, isExtending);
    case TextKey::End:
        return MoveCaret(end, isExtending);
    case TextKey::SelectAll:
        // The first call brings the anchor to the start, and the second leaves it there.
        MoveCaret(0, false);
        return MoveCaret(end, true);
    case TextKey::Backspace:
    case TextKey::Delete:
        // Without a selection, the neighbouring character is selected first, and Insert then
        // replaces it with nothing. At the ends of the text the caret cannot move, so nothing is
        // deleted.
        if (!isSelecting)
            MoveCaret(_caret + (key == TextKey::Delete ? 1 : -1), true);
        return Insert("");
    case TextKey::Copy:
    case TextKey::Cut:
        if (const std::string selection = Selection(); !selection.empty()) {
            Clipboard::SetText(selection);
            if (key == TextKey::Cut)
                Insert("");
        }
        return;
    case TextKey::Enter:
        return _isMultiLine ? Insert("\n") : Pointers::Select(nullptr);
    }
}

std::string InputField::Selection() const {
    const int first = std::min(_caret, _anchor), last = std::max(_caret, _anchor);
    // A password has no selection to give, so copying and cutting do nothing.
    return _isPassword ? "" : Substring(_text, size_t(first), size_t(last - first));
}

std::string InputField::TextWith(const std::string& inserted) const {
    // With "abcdef" selected from 1 to 4, inserting "X" gives "aXef".
    const int first = std::min(_caret, _anchor), last = std::max(_caret, _anchor);
    return Substring(_text, 0, size_t(first)) + inserted + Substring(_text, size_t(last));
}

void InputField::KeepComposition() {
    // Insert takes a copy, so it can clear `_composing` itself.
    if (!_composing.empty())
        Insert(_composing);
}

void InputField::Insert(std::string text) {
    std::erase(text, '\r'); // some programs end the lines that they copy with "\r\n"
    if (!_isMultiLine)
        std::ranges::replace(text, '\n', ' ');
    if (_characterLimit > 0) {
        // The selection is about to go, so it does not count. With a limit of 10, 8 units of text
        // and 3 of them selected, 5 more fit. The comparison keeps the unsigned difference from
        // wrapping when the text is already too long.
        const size_t taken = CountUnits(TextWith("")), limit = size_t(_characterLimit);
        text = CutToUnits(text, limit > taken ? limit - taken : 0);
    }
    // Must be built before the caret moves, because TextWith reads the selection.
    const std::string changed = TextWith(text);
    _caret = _anchor = std::min(_caret, _anchor) + int(CountCharacters(text));
    // Cleared before the text is shown, or the composition would appear a second time.
    _composing.clear();
    // Set ignores an unchanged text, but the caret or the composition may have changed, so the
    // label is refreshed here.
    if (changed == _text)
        Show();
    else
        Set(changed, true);
}

void InputField::MoveCaret(int to, bool isExtending) {
    // Callers may pass positions just outside the text, such as -1 for Left at the start.
    _caret = std::clamp(to, 0, int(CountCharacters(_text)));
    if (!isExtending)
        _anchor = _caret;
    ShowMarks();
}

// ---- appearance

void InputField::Show() {
    std::string shown = _composing.empty() ? _text : TextWith(_composing);
    if (_isPassword) {
        // One dot per character keeps positions in the label equal to those in the text.
        const size_t length = CountCharacters(shown);
        shown.clear();
        for (size_t i = 0; i < length; ++i)
            shown += "•";
    }
    if (_label)
        _label->SetText(shown);
    if (_placeholder)
        _placeholder->gameObject().SetActive(shown.empty());
    ShowMarks();
}

// The caret's rectangle before a character, measured from the label's lower left corner. A
// position behind the last character lies at that character's right edge, or at the left of the
// last line if that line is empty.
Rect InputField::EdgeOf(int character) const {
    constexpr float Width = 3;
    const TextLayout& layout = _label->Layout();
    if (layout.Lines().empty())
        return {0, 0, Width, _label->rect().Size().y};
    const auto& characters = layout.Characters();
    const bool isBehind = character >= int(characters.size());
    const size_t number = isBehind ? layout.Lines().size() - 1 : size_t(characters[size_t(character)].line);
    const auto& line = layout.Lines()[number];
    float x = line.left;
    if (!isBehind)
        x = characters[size_t(character)].left;
    else if (line.count > 0)
        x = characters.back().left + characters.back().width;
    return {x - Width / 2, line.baseline - line.descent, Width, line.ascent + line.descent};
}

int InputField::CharacterAt(Vector2 place) const {
    const TextLayout& layout = _label->Layout();
    int nearest = 0;
    float distance = INFINITY;
    // Includes the position behind the last character, so an empty text gives 0.
    for (int i = 0; i <= layout.CharacterCount(); ++i) {
        const Rect edge = EdgeOf(i);
        // The nearest line matters more than the distance within it.
        const float away = std::abs(edge.Center().y - place.y) * 1000 + std::abs(edge.x - place.x);
        if (away < distance) {
            distance = away;
            nearest = i;
        }
    }
    return nearest;
}

void InputField::ShowMarks() {
    if (!_isEditing || !_label) {
        if (!_marks)
            return;
        _marks->gameObject().Destroy();
        // Undoes the scrolling by Follow.
        _label->rect().SetAnchoredPosition(_restingPlace);
        return;
    }
    if (!_marks) {
        GameObject& object = GameObject::CreateRect("Marks", &_label->transform());
        object.rect().Stretch();
        _marks = object.AddComponent<CaretMarks>();
        _marks->SetHitTarget(false);
        // Remembered before Follow moves the label for the first time; all later shifts are added
        // to it.
        _restingPlace = _label->rect().AnchoredPosition();
        _shift = {};
    }
    _marks->places.clear();
    const bool isComposing = !_composing.empty(), isSelecting = _caret != _anchor && !isComposing;
    // The composition takes the place of the selection, so the caret stands behind it: with 2 to 5
    // selected and 3 characters composed, at 5.
    const Rect caret = EdgeOf(isComposing ? std::min(_caret, _anchor) + int(CountCharacters(_composing)) : _caret);
    if (isSelecting)
        for (int i = std::min(_caret, _anchor); i < std::max(_caret, _anchor); ++i) {
            // A selection is drawn as one rectangle per character, so it can span several lines.
            Rect place = EdgeOf(i);
            place.width = _label->Layout().Characters()[size_t(i)].width;
            _marks->places.push_back(place);
        }
    else
        _marks->places.push_back(caret);
    _marks->SetColor(_label->Color().WithAlpha(isSelecting ? 0.3f : 1));
    _marks->MarkChanged();
    Follow(caret);
}

void InputField::Follow(const Rect& caret) {
    const auto& lines = _label->Layout().Lines();
    float width = 0, height = 0;
    for (const auto& line : lines) {
        width = std::max(width, line.width);
        height += line.ascent + line.descent;
    }
    auto follow = [](float& shift, float low, float high, float length, float room) {
        // Moves the label just far enough to show the caret. With room for 100 and a caret from
        // 150 to 153, a shift of 0 becomes -53. The inner maximum keeps the bounds in order if the
        // caret is larger than the room. Text that fits is not shifted.
        shift = length <= room ? 0 : std::clamp(shift, -low, std::max(-low, room - high));
    };
    const Vector2 room = _label->rect().Size();
    // The caret before the first character begins half its width left of 0; without the limit it
    // would push the text to the right.
    follow(_shift.x, std::max(caret.x, 0.f), caret.Max().x, width, room.x);
    follow(_shift.y, caret.y, caret.Max().y, height, room.y);
    _label->rect().SetAnchoredPosition(_restingPlace + _shift);
}

} // namespace engine

COMPONENT(engine::CaretMarks)
