/*
 * Turns marked-up text into placed glyphs, sprites, lines and link areas. Setting a text parses it
 * and shapes its characters into glyphs and advances, which do not depend on the box. Fitting then
 * breaks lines, searches for a smaller scale if allowed, cuts what is too much, places the rest
 * and adds the ellipsis. The shaped data is not changed by shrinking: the box is divided by the
 * scale instead, and the placed results are multiplied by it. Scratch buffers and the version
 * counter are shared by all texts without locks, so layouts must stay on one thread.
 */
#include "engine/text/TextLayout.h"

#include "engine/core/Log.h"
#include "engine/text/LineBreaks.h"

namespace engine {
namespace {

// Tried in this order, so the earlier family wins for a character that both have.
constexpr std::string_view FallbackFamilies[] = {"M PLUS 1", "VL PGothic"};

// Shared by all layouts, so one remembered number reveals both a changed text and a different one.
// It is raised before use, which leaves 0 for a layout that was never set.
uint32_t lastVersion;

constexpr Vector2 NoBox{-1, -1}; // before the first `Fit`
constexpr float DotsWidth = 1;   // of an ellipsis, as a fraction of the font size

// Absorbs rounding errors, so that a text fits a box that was made for its size.
constexpr float Tolerance = 0.1f;

// Created at the first call and never freed, so it can be used while other statics are being
// initialized or destroyed.
std::function<std::shared_ptr<Sprite>(const std::string&)>& SpriteSource() {
    static auto& source = *new std::function<std::shared_ptr<Sprite>(const std::string&)>;
    return source;
}

bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == '\n' || c == 0x3000; }

/// Fonts support these scripts separately. Characters used in both belong to the script before them.
enum class Script { Both, Western, EastAsian };
// Digits and symbols such as … (U+2026) are `Both`, é is `Western` and か (U+304B) is `EastAsian`.
Script ScriptOf(char32_t c) {
    if (c >= 0x2E80)
        return Script::EastAsian;
    return c < 'A' || (c > 'Z' && c < 'a') || (c >= 0x2000 && c < 0x2E80) ? Script::Both : Script::Western;
}

/// The first font that has the character, or the text's own font if none has it.
const FontFace& FaceFor(char32_t character, const TextStyle& style, const FontFace& own, bool& found) {
    // Blanks count as found even without a glyph, so they do not cause a change of font; `TakeRun`
    // puts a plain space in their place.
    found = own.Has(character) || IsBlank(character);
    if (found)
        return own;
    for (std::string_view family : FallbackFamilies)
        if (family != style.family) {
            const FontFace& face = FontFace::Get(family, style.weight);
            if (face.Has(character)) {
                found = true;
                return face;
            }
        }
    return own;
}

/// Writes into `run` the first of the characters, and those behind it that the same font can shape together with it.
/// Returns that font.
const FontFace& TakeRun(std::span<const RichText::Character> characters, const TextStyle& style, const FontFace& own,
                        std::u32string& run) {
    bool found;
    const char32_t first = characters.front().code;
    const FontFace& face = FaceFor(first, style, own, found);
    // Stays `Both` until a character settles it: in "12円" the digits leave it open, 円 makes the
    // run `EastAsian`, and a Latin letter after that ends it.
    Script script = ScriptOf(first);
    // Not every font has a glyph for every kind of space.
    const auto shown = [&](char32_t code) { return IsBlank(code) && !face.Has(code) ? U' ' : code; };
    run.assign(1, shown(first));
    for (const RichText::Character& character : characters.subspan(1)) {
        const char32_t code = character.code;
        const Script next = ScriptOf(code);
        const bool isOther = next != Script::Both && script != Script::Both && next != script;
        // Comparing addresses relies on `FontFace::Get` returning the same object for the same
        // family and weight. A change of style does not end a run, so a coloured part of a word is
        // still shaped with the rest.
        if (isOther || code == '\n' || code == RichText::SpriteCode || &FaceFor(code, style, own, found) != &face)
            break;
        if (next != Script::Both)
            script = next;
        // One code per character, since the caller takes the run's length as the number of
        // characters consumed.
        run += shown(code);
    }
    return face;
}

std::vector<std::shared_ptr<Sprite>> FindSprites(const std::vector<std::string>& names) {
    std::vector<std::shared_ptr<Sprite>> sprites;
    for (const std::string& name : names) {
        // A missing sprite stays in the list as null, because `Style::sprite` is an index into it.
        sprites.push_back(SpriteSource() ? SpriteSource()(name) : nullptr);
        if (!sprites.back())
            Log::Warning("a text shows the sprite " + name + ", which does not exist");
    }
    return sprites;
}

} // namespace

void TextLayout::SetSpriteSource(std::function<std::shared_ptr<Sprite>(const std::string&)> source) {
    SpriteSource() = std::move(source);
}

bool TextLayout::CanShow(std::string_view text, const TextStyle& style) {
    RichText plain;
    plain.Parse(text, style.size, false);
    const FontFace& own = FontFace::Get(style.family, style.weight);
    return std::ranges::all_of(plain.characters, [&](RichText::Character c) {
        bool found;
        FaceFor(c.code, style, own, found);
        return found;
    });
}

void TextLayout::Set(std::string_view text, const TextStyle& style) {
    // Without the test of the version, a new layout would return here for an empty text in the
    // default style and never be parsed.
    if (_version && text == _text && style == _style)
        return;
    _text = text;
    _style = style;
    _rich.Parse(text, style.size, style.hasTags);
    ShapeCharacters();
    // Indexed by character, so it must not outlive the old text. `BreakLines` fills it again once
    // a line gets too long.
    _mayBegin.clear();
    // Taking the box out first keeps `Fit` from returning early because the box is unchanged.
    if (_box != NoBox)
        Fit(std::exchange(_box, NoBox));
    _version = ++lastVersion;
}

void TextLayout::ShapeCharacters() {
    static std::u32string run;
    static std::vector<FontFace::Glyph> glyphs;
    const FontFace& own = FontFace::Get(_style.family, _style.weight);
    const int count = int(_rich.characters.size());
    _shapes.clear();
    _shapes.reserve(size_t(count));
    _advances.assign(size_t(count), 0);
    _sprites = FindSprites(_rich.sprites);

    for (int first = 0, end; first < count; first = end) {
        const char32_t code = _rich.characters[size_t(first)].code;
        end = first + 1;
        // A placeholder character without a sprite index came from the text itself and is shaped
        // like any other.
        if (code == RichText::SpriteCode && StyleOf(first).sprite >= 0) {
            // As high as the font size, with the width following from the proportions: a region of
            // 64 by 32 advances by 60 at size 30.
            if (auto& sprite = _sprites[size_t(StyleOf(first).sprite)])
                _advances[size_t(first)] = sprite->Region().width / sprite->Region().height * StyleOf(first).size;
            continue;
        }
        if (code == '\n')
            continue;
        const FontFace& face = TakeRun(std::span(_rich.characters).subspan(size_t(first)), _style, own, run);
        end = first + int(run.size());
        glyphs.clear();
        // Given `first`, the glyphs count their characters from the start of the text, not of the
        // run; the indices below rely on it.
        face.Shape(run, first, glyphs);
        for (size_t i = 0; i < glyphs.size();) {
            // A cluster: one or more glyphs that together show one or more characters, which share its width.
            const int character = glyphs[i].character;
            float width = 0;
            for (; i < glyphs.size() && glyphs[i].character == character; ++i) {
                _shapes.push_back(
                    {&face, glyphs[i].index, character, {width + glyphs[i].offset.x, glyphs[i].offset.y}});
                width += glyphs[i].advance;
            }
            // The cluster reaches to the next glyph's character or the end of the run. Two letters
            // joined in a ligature of advance 0.6 get 0.3 each, which is 9 units at size 30.
            const int next = i < glyphs.size() ? glyphs[i].character : end;
            for (int c = character; c < next; ++c)
                _advances[size_t(c)] = width / float(next - character) * StyleOf(c).size;
        }
    }
    // Spacing is already in the text's units, so it is added after the multiplication by the size.
    // Line breaks keep an advance of 0.
    for (int i = 0; i < count; ++i)
        if (_rich.characters[size_t(i)].code != '\n')
            _advances[size_t(i)] += StyleOf(i).spacing + _style.spacing;
}

float TextLayout::IndentOf(int character, float boxWidth) const {
    RichText::Length indent = StyleOf(character).indent;
    // In an unlimited width a share would be infinite and spoil all positions after it, so it
    // counts as 0.
    if (indent.isShare)
        return std::isfinite(boxWidth) ? indent.value * boxWidth : 0;
    return indent.value;
}

template <class F> float TextLayout::Walk(const Range& line, float boxWidth, F&& visit) const {
    float x = 0, visible = 0;
    for (int i = line.first; i < line.end; ++i) {
        // An indent moves forward, not back: a character already past it stays where it is.
        x = std::max(x, IndentOf(i, boxWidth));
        visit(i, x);
        x += _advances[size_t(i)];
        // Blanks at the end do not count, so they may hang over the edge without shifting a
        // centred or right-aligned line.
        if (!IsBlank(_rich.characters[size_t(i)].code))
            visible = x;
    }
    return visible;
}

void TextLayout::BreakLines(float width, std::vector<Range>& lines) const {
    lines.clear();
    const int count = int(_rich.characters.size());
    const float limit = _style.wraps ? width + Tolerance : std::numeric_limits<float>::infinity();
    int first = 0, lastBreak = 0;
    float x = 0;
    for (int i = 0; i < count; ++i) {
        char32_t code = _rich.characters[size_t(i)].code;
        if (code == '\n') {
            lines.push_back({first, i + 1});
            first = i + 1;
            x = 0;
            continue;
        }
        x = std::max(x, IndentOf(i, width)) + _advances[size_t(i)];
        // With advances of 10 and a width of 35, the c of "ab cd" would end at 40. The search goes
        // back from c to the nearest place where a line may begin, here c itself, which leaves "ab
        // " and "cd". A line's first character stays however wide it is, so the loop always
        // advances.
        if (x > limit && i > first && !IsBlank(code)) {
            if (_mayBegin.empty())
                FindBreaks();
            for (lastBreak = i; lastBreak > first && !_mayBegin[size_t(lastBreak)];)
                --lastBreak;
            if (lastBreak == first) // the word is longer than the line
                lastBreak = i;
            lines.push_back({first, lastBreak});
            first = lastBreak;
            // The loop's increment lands on `lastBreak`, and the characters moved to the new line
            // are measured again from its start.
            i = lastBreak - 1;
            x = 0;
        }
    }
    // A final line break opens an empty last line: a letter and a line break give the ranges 0 to
    // 2 and 2 to 2. An empty text has no lines.
    if (first < count || (count && _rich.characters.back().code == '\n'))
        lines.push_back({first, count});
}

void TextLayout::FindBreaks() const {
    static std::u32string text;
    text.clear();
    for (RichText::Character c : _rich.characters)
        text += c.code;
    FindLineBreaks(text, _mayBegin);
}

TextLayout::Line TextLayout::Measure(const Range& range, float boxWidth) const {
    const FontFace& face = FontFace::Get(_style.family, _style.weight);
    float ownHeight = face.Ascent() + face.Descent();
    // Heights are per unit of font size, so a larger size in a tag raises the whole line. Extra
    // height is split evenly: line height 45 at size 30 is 1.5, and with a font's ascent of 0.9
    // and descent of 0.3, `above` is 0.15 + 0.9 = 1.05, or 31.5 units.
    float height = _style.lineHeight > 0 && _style.size > 0 ? _style.lineHeight / _style.size : ownHeight;
    float above = (height - ownHeight) / 2 + face.Ascent();

    float size = 0;
    int style = -1;
    for (int i = range.first; i < range.end; ++i)
        if (int next = _rich.characters[size_t(i)].style; next != style) {
            style = next;
            size = std::max(size, _rich.styles[size_t(style)].size);
        }
    // The empty line after a final line break has no character whose style could be asked.
    if (range.first == range.end)
        size = _rich.styles.back().size;
    return {.first = range.first,
            .count = range.end - range.first,
            .width = Walk(range, boxWidth, [](int, float) {}),
            .ascent = above * size,
            .descent = (height - above) * size};
}

Vector2 TextLayout::Measure(const std::vector<Range>& lines, float boxWidth) const {
    Vector2 size;
    for (const Range& range : lines) {
        Line line = Measure(range, boxWidth);
        size = {std::max(size.x, line.width), size.y + line.ascent + line.descent};
    }
    return size;
}

Vector2 TextLayout::PreferredSize(float width) const {
    static std::vector<Range> lines;
    BreakLines(width, lines);
    return Measure(lines, width);
}

void TextLayout::Fit(Vector2 box) {
    if (box == _box && box != NoBox)
        return;
    _box = box;
    _version = ++lastVersion;

    static std::vector<Range> lines;
    // Leaves the breaks of the scale it tried in `lines`. Scale 0.75 in a box 300 wide is tried as
    // full-size text in a room 400 wide.
    auto fits = [&](float scale) {
        Vector2 room = box / scale;
        BreakLines(room.x, lines);
        Vector2 size = Measure(lines, room.x);
        return size.x <= room.x + Tolerance && size.y <= room.y + Tolerance;
    };
    float scale = 1;
    _overflows = !fits(1);
    if (_overflows && _style.smallestSize > 0 && _style.smallestSize < _style.size) {
        // `large` is known not to fit, while `small` is the least allowed and still untested.
        // Eight halvings shrink the gap to 1/256 of its width: between 0.5 and 1, to about 0.002.
        float small = _style.smallestSize / _style.size, large = 1;
        for (int i = 0; i < 8; ++i) {
            float middle = (small + large) / 2;
            (fits(middle) ? small : large) = middle;
        }
        scale = small;
        // Needed even if `scale` was tried before, since the last trial may have been a larger one
        // that failed and left its breaks in `lines`.
        _overflows = !fits(scale);
    }
    // `Cut` comes before `Place`, which reads the shortened ranges, and `AddDots` after it, since
    // `Place` clears the glyphs.
    const bool isCut = _overflows && _style.endsWithDots && Cut(lines, box / scale);
    Place(lines, box, scale);
    if (isCut)
        AddDots(scale);
}

bool TextLayout::Cut(std::vector<Range>& lines, Vector2 room) const {
    float height = 0;
    size_t shown = 0;
    for (; shown < lines.size(); ++shown) {
        Line line = Measure(lines[shown], room.x);
        height += line.ascent + line.descent;
        // The first line stays even if it is too high on its own.
        if (shown && height > room.y + Tolerance)
            break;
    }
    bool isCut = shown < lines.size();
    lines.resize(shown);
    if (lines.empty() || lines.back().first == lines.back().end)
        return false; // there is nothing to cut, or only in lines above an empty one
    Range& last = lines.back();
    // At size 30 in a room 300 wide, characters must end by 300.1 - 30 = 270.1. The first one
    // stays regardless, so the line is never empty.
    float end = room.x + Tolerance - DotsWidth * StyleOf(last.first).size;
    int fitting = last.first + 1;
    float width = Walk(last, room.x, [&](int character, float x) {
        if (x + _advances[size_t(character)] <= end)
            fitting = std::max(fitting, character + 1);
    });
    if (!isCut && width <= room.x + Tolerance)
        return false;
    last.end = fitting;
    return true;
}

void TextLayout::Place(const std::vector<Range>& lines, Vector2 box, float scale) {
    const float room = box.x / scale;
    _lines.clear();
    _glyphs.clear();
    _inlineSprites.clear();
    _links.clear();
    // Links that were cut away get an entry too, so that `Style::link` stays a valid index.
    for (const std::string& name : _rich.links)
        _links.push_back({name, {}});
    _characters.clear();
    _characters.reserve(_rich.characters.size());
    _glyphs.reserve(_shapes.size());
    // Line -1 means not shown. Characters that were cut keep it, and `BoundsOf` checks for it.
    for (RichText::Character c : _rich.characters)
        _characters.push_back({c.code, -1, 0, 0});

    float height = Measure(lines, room).y * scale;
    // The y axis points up: a text 40 high in a box 100 high starts at 100, 70 or 40.
    float top = _style.vertical == VerticalAlignment::Top      ? box.y
                : _style.vertical == VerticalAlignment::Middle ? (box.y + height) / 2
                                                               : height;
    // Not reset per line: lines and shapes both follow the order of the characters, so one pass
    // serves them all.
    size_t shape = 0;
    for (const Range& range : lines) {
        Line line = Measure(range, room);
        line.width *= scale, line.ascent *= scale, line.descent *= scale;
        // The ellipsis counts for the alignment but not in `line.width`, which is where `AddDots`
        // puts it.
        const bool hasDots = _overflows && _style.endsWithDots && &range == &lines.back() && range.first < range.end &&
                             range.end < int(_characters.size());
        const float width = line.width + (hasDots ? DotsWidth * StyleOf(range.first).size * scale : 0);
        line.left = _style.horizontal == HorizontalAlignment::Left     ? 0
                    : _style.horizontal == HorizontalAlignment::Center ? (box.x - width) / 2
                                                                       : box.x - width;
        line.baseline = top - line.ascent;
        top -= line.ascent + line.descent;

        int lastLink = -1;
        Walk(range, room, [&](int i, float x) {
            const RichText::Style& style = StyleOf(i);
            const float size = style.size * scale, left = line.left + x * scale, width = _advances[size_t(i)] * scale;
            _characters[size_t(i)] = {_characters[size_t(i)].code, int(_lines.size()), left, width};
            while (shape < _shapes.size() && _shapes[shape].character < i)
                ++shape;
            for (; shape < _shapes.size() && _shapes[shape].character == i; ++shape) {
                const Shape& s = _shapes[shape];
                _glyphs.push_back(
                    {s.face, s.index, i, size, Vector2(left, line.baseline) + s.offset * size, style.color});
            }
            if (style.sprite >= 0 && _sprites[size_t(style.sprite)])
                // Centred on the height of a capital letter.
                _inlineSprites.push_back({_sprites[size_t(style.sprite)],
                                          i,
                                          {left, line.baseline - 0.13f * size, width, size},
                                          style.color.value_or(Color::White)});
            // The rectangle grows character by character. A new line, or a return to the link
            // after other text, starts another one.
            if (style.link >= 0) {
                auto& places = _links[size_t(style.link)].places;
                if (style.link != lastLink)
                    places.push_back({left, line.baseline - line.descent, 0, line.ascent + line.descent});
                places.back().width = left + width - places.back().x;
            }
            lastLink = style.link;
        });
        // Added after the walk, which uses the list's size as the index of this line.
        _lines.push_back(line);
    }
}

void TextLayout::AddDots(float scale) {
    const Line& line = _lines.back();
    // The ellipsis belongs to the last remaining character: it takes that character's size and
    // colour, and is hidden along with it.
    const int character = line.first + line.count - 1;
    const RichText::Style& style = StyleOf(character);
    std::vector<FontFace::Glyph> glyphs;
    const FontFace& face = FontFace::Get(_style.family, _style.weight);
    face.Shape(U"…", character, glyphs);
    for (const FontFace::Glyph& glyph : glyphs)
        _glyphs.push_back(
            {&face, glyph.index, character, style.size * scale, {line.left + line.width, line.baseline}, style.color});
}

Rect TextLayout::BoundsOf(int character) const {
    const Character& c = _characters[size_t(character)];
    if (c.line < 0) // the character is not shown
        return {};
    const Line& line = _lines[size_t(c.line)];
    return {c.left, line.baseline - line.descent, c.width, line.ascent + line.descent};
}

const TextLayout::Link* TextLayout::LinkAt(Vector2 place) const {
    auto found = std::ranges::find_if(_links, [&](const Link& link) {
        return std::ranges::any_of(link.places, [&](const Rect& rect) { return rect.Contains(place); });
    });
    // Points into `_links`, so it is valid until the layout is next placed.
    return found == _links.end() ? nullptr : &*found;
}

} // namespace engine
