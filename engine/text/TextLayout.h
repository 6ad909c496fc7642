#pragma once
#include "engine/draw/Sprite.h"
#include "engine/text/Alignment.h"
#include "engine/text/FontFace.h"
#include "engine/text/RichText.h"

#include <functional>

namespace engine {

/// Layout parameters of a text. Lengths are in the units of its container.
struct TextStyle {
    std::string family = "M PLUS 1";
    int weight = 500;
    float size = 30;
    float lineHeight = 0; ///< at the text's base size; 0 for the font's default
    float spacing = 0;    ///< added after each character
    HorizontalAlignment horizontal = HorizontalAlignment::Left;
    VerticalAlignment vertical = VerticalAlignment::Top;
    bool wraps = true;         ///< wraps lines at the box's edge
    bool hasTags = true;       ///< off for player input
    bool endsWithDots = false; ///< truncates with an ellipsis
    float smallestSize = 0;    ///< shrinks down to this size to fit; 0 never shrinks

    bool operator==(const TextStyle&) const = default;
};

/// A laid-out text with a position for every glyph. Setting an unchanged value is free.
///
/// Positions are relative to the box's lower left corner. The text may overflow the box.
class TextLayout {
  public:
    void Set(std::string_view text, const TextStyle& style);
    /// Breaks the lines for a box of that size.
    void Fit(Vector2 box);

    /// The text's size when wrapped at that width.
    Vector2 PreferredSize(float width = std::numeric_limits<float>::infinity()) const;
    /// Whether it is larger than its box, even if it was shrunk or cut.
    bool Overflows() const { return _overflows; }

    struct Character {
        char32_t code;
        int line;
        float left, width;
    };
    struct Line {
        int first, count; ///< characters, including the line break
        float left, width;
        float baseline, ascent, descent;
        float Middle() const { return baseline + (ascent - descent) / 2; }
    };
    struct Link {
        std::string name;
        std::vector<Rect> places; ///< one per line
    };
    /// Blanks, line breaks and sprites count; tags do not.
    int CharacterCount() const { return int(_characters.size()); }
    const std::vector<Character>& Characters() const { return _characters; }
    /// A character's rectangle, as high as its line.
    Rect BoundsOf(int character) const;
    /// A character's own colour, or else the text's.
    Color ColorOf(int character, Color ofText) const { return StyleOf(character).color.value_or(ofText); }
    const std::vector<Line>& Lines() const { return _lines; }
    const std::vector<Link>& Links() const { return _links; }
    /// The link at a position in the box, or null.
    const Link* LinkAt(Vector2 place) const;

    struct Glyph {
        const FontFace* face;
        uint32_t index;
        int character;
        float size;
        Vector2 place; ///< of its origin on the baseline
        std::optional<Color> color;
    };
    struct InlineSprite {
        std::shared_ptr<Sprite> sprite;
        int character;
        Rect place;
        Color tint;
    };
    const std::vector<Glyph>& Glyphs() const { return _glyphs; }
    const std::vector<InlineSprite>& InlineSprites() const { return _inlineSprites; }
    /// Changes with every visible change, and is unique across texts.
    uint32_t Version() const { return _version; }

    /// Whether the font or a fallback has a glyph for every character.
    static bool CanShow(std::string_view text, const TextStyle& style = {});

    /// Sets the provider of inline sprites, which may return null.
    static void SetSpriteSource(std::function<std::shared_ptr<Sprite>(const std::string& name)> source);

  private:
    struct Shape { ///< a glyph and its offset in its character, at size 1
        const FontFace* face;
        uint32_t index;
        int character;
        Vector2 offset;
    };
    struct Range { ///< characters of a line
        int first, end;
    };

    void ShapeCharacters();
    void FindBreaks() const;
    void BreakLines(float width, std::vector<Range>& lines) const;
    /// Visits each character of a line with its position, and returns where the last visible one ends.
    template <class F> float Walk(const Range& line, float boxWidth, F&& visit) const;
    float IndentOf(int character, float boxWidth) const;
    Line Measure(const Range& range, float boxWidth) const;
    Vector2 Measure(const std::vector<Range>& lines, float boxWidth) const;
    /// Truncates the text to fit, leaving room for the ellipsis. Returns false when nothing was removed.
    bool Cut(std::vector<Range>& lines, Vector2 box) const;
    void Place(const std::vector<Range>& lines, Vector2 box, float scale);
    /// Puts the ellipsis behind the last line.
    void AddDots(float scale);

    const RichText::Style& StyleOf(int character) const {
        return _rich.styles[size_t(_rich.characters[size_t(character)].style)];
    }

    std::string _text;
    TextStyle _style;
    Vector2 _box{-1, -1};
    uint32_t _version = 0;
    bool _overflows = false;

    RichText _rich;
    std::vector<Shape> _shapes;
    std::vector<float> _advances; // of the characters
    std::vector<std::shared_ptr<Sprite>> _sprites;
    mutable std::vector<bool> _mayBegin; // whether a line may start at each character; computed lazily

    std::vector<Character> _characters;
    std::vector<Line> _lines;
    std::vector<Link> _links;
    std::vector<Glyph> _glyphs;
    std::vector<InlineSprite> _inlineSprites;
};

} // namespace engine
