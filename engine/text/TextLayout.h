#pragma once
#include "engine/draw/Sprite.h"
#include "engine/text/Alignment.h"
#include "engine/text/FontFace.h"
#include "engine/text/RichText.h"

#include <functional>

namespace engine {

/// How a text is set. Lengths are units of whatever the text lies on.
struct TextStyle {
    std::string family = "M PLUS 1";
    int weight = 500;
    float size = 30;
    float lineHeight = 0; ///< of a line in the text's own size; 0 for what the font suggests
    float spacing = 0;    ///< added after each character
    HorizontalAlignment horizontal = HorizontalAlignment::Left;
    VerticalAlignment vertical = VerticalAlignment::Top;
    bool wraps = true;         ///< begins new lines where the box ends
    bool hasTags = true;       ///< off for what people wrote
    bool endsWithDots = false; ///< leaves out what does not fit, with an ellipsis in its place
    float smallestSize = 0;    ///< shrinks down to this size to fit; 0 never shrinks

    bool operator==(const TextStyle&) const = default;
};

/// A text with a place for every glyph. Setting what is already set costs nothing.
///
/// Places are measured from the lower left corner of the box, which the text may leave.
class TextLayout {
  public:
    void Set(std::string_view text, const TextStyle& style);
    /// Breaks the lines for a box of that size.
    void Fit(Vector2 box);

    /// The size that the text takes when its lines may be that long.
    Vector2 PreferredSize(float width = std::numeric_limits<float>::infinity()) const;
    /// Whether it is larger than its box, even if it was shrunk or cut.
    bool Overflows() const { return _overflows; }

    struct Character {
        char32_t code;
        int line;
        float left, width;
    };
    struct Line {
        int first, count; ///< characters; the break that ends it counts
        float left, width;
        float baseline, ascent, descent;
        float Middle() const { return baseline + (ascent - descent) / 2; }
    };
    struct Link {
        std::string name;
        std::vector<Rect> places; ///< one a line
    };
    /// Blanks, line breaks and sprites count; tags do not.
    int CharacterCount() const { return int(_characters.size()); }
    const std::vector<Character>& Characters() const { return _characters; }
    const std::vector<Line>& Lines() const { return _lines; }
    const std::vector<Link>& Links() const { return _links; }
    /// The link at a place of the box, or null.
    const Link* LinkAt(Vector2 place) const;

    struct Glyph {
        const FontFace* face;
        uint32_t index;
        int character;
        float size;
        Vector2 place; ///< of its origin on the baseline
        std::optional<Color> color;
    };
    struct Picture {
        std::shared_ptr<Sprite> sprite;
        int character;
        Rect place;
        Color tint;
    };
    const std::vector<Glyph>& Glyphs() const { return _glyphs; }
    const std::vector<Picture>& Pictures() const { return _pictures; }
    /// Changes with every change of what is seen.
    uint32_t Version() const { return _version; }

    /// Whether the font and those that help it out have a glyph for every character.
    static bool CanShow(std::string_view text, const TextStyle& style = {});

    /// Where the sprites of texts come from; may answer null.
    static void SetSpriteSource(std::function<std::shared_ptr<Sprite>(const std::string& name)> source);

  private:
    struct Shape { ///< a glyph and its place in its character, for the size 1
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
    /// Calls for each character of a line with its place, and answers where the last visible one ends.
    template <class F> float Walk(const Range& line, float boxWidth, F&& visit) const;
    float IndentOf(int character, float boxWidth) const;
    Line Measure(const Range& range, float boxWidth) const;
    Vector2 Measure(const std::vector<Range>& lines, float boxWidth) const;
    /// Leaves out the end of what does not fit, with room for dots. False when nothing had to go.
    bool Cut(std::vector<Range>& lines, Vector2 box) const;
    void Place(const std::vector<Range>& lines, Vector2 box, float scale, bool dots);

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
    mutable std::vector<bool> _mayBegin; // a line, with this character; found when a text first needs it

    std::vector<Character> _characters;
    std::vector<Line> _lines;
    std::vector<Link> _links;
    std::vector<Glyph> _glyphs;
    std::vector<Picture> _pictures;
};

} // namespace engine
