#pragma once
#include "engine/text/TextPicture.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Shows a text. It understands the tags of `RichText`, unless its style says that it has none.
///
/// Sizes, lines and links are right at once after every change: they need no canvas and no frame.
class Label : public Graphic {
  public:
    const std::string& Text() const { return _text; }
    void SetText(std::string value) { SetContent(_text, std::move(value)); }

    const TextStyle& Style() const { return _style; }
    void SetStyle(TextStyle value) { SetContent(_style, std::move(value)); }
    void SetSize(float value) { SetContent(_style.size, value); }

    /// How many characters are shown, without counting tags; -1 for all.
    int VisibleCharacters() const { return _visibleCharacters; }
    void SetVisibleCharacters(int value) { _visibleCharacters = value; }
    int CharacterCount() const { return Layout().CharacterCount(); }

    /// The width without line breaks of its own, and the height with those that its present width asks for.
    Vector2 PreferredSize() const override;
    float PreferredWidth() const { return PreferredSize().x; }
    float PreferredHeight() const { return PreferredSize().y; }
    bool Overflows() const { return Layout().Overflows(); }

    /// Lines, characters and links with their places, which count from the lower left corner of the rectangle.
    const TextLayout& Layout() const;
    /// The name of the link at a place relative to the pivot; empty where there is none.
    std::string LinkAt(Vector2 localPoint) const;

    /// Moves and tints single characters until the text changes: one change for each, or none at all.
    void SetCharacterChanges(std::vector<TextPaint::Change> changes) { _changes = std::move(changes); }

    MORE_FIELDS(Graphic, _text, _style, _visibleCharacters, _outlineWidth, _outlineColor, _shadowOffset, _shadowColor)

  protected:
    void Paint(const Matrix& toTarget, float alpha) override;

  private:
    std::string _text;
    TextStyle _style;
    int _visibleCharacters = -1;
    float _outlineWidth = 0;
    engine::Color _outlineColor = engine::Color::Black, _shadowColor = engine::Color::Clear;
    Vector2 _shadowOffset;

    mutable TextLayout _layout;
    TextPicture _picture;
    std::vector<TextPaint::Change> _changes;
};

} // namespace engine
