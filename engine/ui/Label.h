#pragma once
#include "engine/text/TextMesh.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// A text style from the design tokens, such as "type.heading".
struct TextType {
    float size = 30, lineHeight = 44;
    int weight = 500;
    std::string family = "M PLUS 1";

    bool operator==(const TextType&) const = default;
    FIELDS(size, lineHeight, weight, family)
};

/// Shows a text, with the tags of `RichText`.
///
/// Sizes, lines and links are up to date immediately after a change, without a canvas or a frame.
class Label : public Graphic {
  public:
    const std::string& Text() const { return _text; }
    void SetText(std::string&& value) { SetContent(_text, std::move(value)); }
    /// Reuses the memory of the present text, because some texts change during a song.
    void SetText(const std::string& value);

    const TextType& Type() const { return _type; }
    void SetType(TextType value) { SetContent(_type, std::move(value)); }
    float Size() const { return _type.size; }
    void SetSize(float value) { SetContent(_type.size, value); }
    void SetAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
        Set(_horizontal, horizontal), Set(_vertical, vertical);
    }
    /// Wraps lines at the rectangle's edge.
    void SetWraps(bool value) { SetContent(_wraps, value); }
    /// Turn it off for player input, so that markup is shown literally.
    void SetHasTags(bool value) { SetContent(_hasTags, value); }
    /// Truncates with an ellipsis.
    void SetEndsWithDots(bool value) { Set(_endsWithDots, value); }

    /// How many characters are shown, without counting tags; -1 for all.
    int VisibleCharacters() const { return _visibleCharacters; }
    void SetVisibleCharacters(int value) { _visibleCharacters = value; }
    int CharacterCount() const { return Layout().CharacterCount(); }

    /// The unwrapped width, and the height when wrapped at the current width.
    Vector2 PreferredSize() const override;
    float PreferredWidth() const { return PreferredSize().x; }
    float PreferredHeight() const { return PreferredSize().y; }
    bool Overflows() const { return Layout().Overflows(); }

    /// Lines, characters and links, positioned relative to the rectangle's lower left corner.
    const TextLayout& Layout() const;
    /// The name of the link at a point relative to the pivot; empty if there is none.
    std::string LinkAt(Vector2 localPoint) const;

    /// Four vertices per character, including blanks, in the order of `Mesh::AddQuad` and relative to the pivot. Modify
    /// them to move or colour characters; they reset when the text or its size changes.
    std::span<Vertex> CharacterCorners();

    /// Also rasterizes the glyphs, for the label's present place on the screen.
    void Prepare() override;

    MORE_FIELDS(Graphic, _text, _type, _horizontal, _vertical, _wraps, _hasTags, _endsWithDots, _smallestSize,
                _visibleCharacters, _outlineWidth, _outlineColor, _shadowOffset, _shadowColor)

  protected:
    void Fill(Mesh& mesh) const override;
    void Paint(const Matrix& toTarget, float alpha) override;

  private:
    std::string _text;
    TextType _type;
    HorizontalAlignment _horizontal = HorizontalAlignment::Left;
    VerticalAlignment _vertical = VerticalAlignment::Middle;
    bool _wraps = true, _hasTags = true, _endsWithDots = false;
    float _smallestSize = 0; ///< to which it may shrink to fit; 0 never shrinks
    int _visibleCharacters = -1;
    float _outlineWidth = 0; ///< in canvas units, as the offset of the shadow
    engine::Color _outlineColor = engine::Color::Black, _shadowColor = engine::Color::Clear;
    Vector2 _shadowOffset;

    mutable uint32_t _laidOutChange = 0;
    mutable TextLayout _layout;
    TextMesh _picture;
    bool _usesCorners = false;
};

} // namespace engine
