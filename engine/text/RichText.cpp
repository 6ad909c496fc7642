/*
 * Turns text with tags into characters that refer to styles by index, plus lists of links and
 * sprites. Parser::Run offers each pair of angle brackets to TakeTag and adds everything else as
 * characters. An opening tag saves the old value of one property on a stack of its own and the
 * closing tag restores it, so tags of different kinds may overlap. Next starts a new style once
 * the last one is in use, so earlier characters keep their look.
 */
#include "engine/text/RichText.h"

#include "engine/core/Text.h"

#include <charconv>

namespace engine {
namespace {

std::string_view WithoutQuotes(std::string_view text) {
    if (text.size() >= 2 && text.front() == text.back() && (text.front() == '"' || text.front() == '\''))
        return text.substr(1, text.size() - 2);
    return text;
}

struct Measure {
    float value;
    char sign; ///< '+', '-' or 0
    std::string_view unit;
};

// Splits a number from its sign and unit: "+20%" gives 20, '+' and "%", while "-0.5em" gives -0.5,
// '-' and "em".
std::optional<Measure> ParseMeasure(std::string_view text) {
    text = WithoutQuotes(text);
    Measure measure{};
    // The sign is taken off first because from_chars does not accept a plus.
    if (text.starts_with('+') || text.starts_with('-')) {
        measure.sign = text[0];
        text.remove_prefix(1);
    }
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), measure.value);
    // from_chars also reads "inf" and "nan", which would spoil later arithmetic.
    if (error != std::errc() || !std::isfinite(measure.value))
        return std::nullopt;
    measure.unit = text.substr(size_t(end - text.data()));
    if (measure.sign == '-')
        measure.value = -measure.value;
    return measure;
}

/// The value of `name=value` or `name="value"` among the attributes of a tag.
std::string_view Attribute(std::string_view attributes, std::string_view name) {
    for (size_t at = 0; (at = attributes.find(name, at)) != std::string_view::npos; at += name.size()) {
        std::string_view rest = attributes.substr(at + name.size());
        // The name must start the attributes or follow a space, and be followed by '=', so
        // "filename=a" does not answer a search for "name".
        if ((at > 0 && attributes[at - 1] != ' ') || !rest.starts_with('='))
            continue;
        rest.remove_prefix(1);
        char end = rest.starts_with('"') || rest.starts_with('\'') ? rest[0] : ' ';
        // The search starts at 1 to pass the opening quote. A quoted value includes its closing
        // quote, which is then stripped; if that is missing, npos + 1 wraps to 0 and the value is
        // empty.
        return WithoutQuotes(rest.substr(0, rest.find(end, 1) + (end == ' ' ? 0 : 1)));
    }
    return {};
}

class Parser {
  public:
    Parser(RichText& text, float size) : _text(text), _size(size) {
        text.characters.clear();
        text.links.clear();
        text.sprites.clear();
        // There is a style from the start, so `styles.back()` is valid throughout.
        text.styles.assign(1, {size});
    }

    void Run(std::string_view rest, bool tags) {
        while (!rest.empty()) {
            if (tags && rest[0] == '<') {
                size_t end = rest.find('>');
                // Without another '>' no later tag can be complete, so the rest is read as plain
                // text and not searched again.
                tags = end != std::string_view::npos;
                // If this is not a tag, only the '<' is added below and reading goes on right
                // after it, so a real tag further on is still found.
                if (tags && TakeTag(rest.substr(1, end - 1))) {
                    rest.remove_prefix(end + 1);
                    continue;
                }
            }
            char32_t code = TakeCharacter(rest);
            // Both "\r\n" and a lone "\r" become one line feed.
            if (code == '\r') {
                code = '\n';
                if (rest.starts_with('\n'))
                    rest.remove_prefix(1);
            }
            Add(code);
        }
    }

  private:
    using Style = RichText::Style;

    void Add(char32_t code) { _text.characters.push_back({code, int(_text.styles.size()) - 1}); }

    /// Returns a new style for the following characters, to be modified.
    Style& Next() {
        Style style = _text.styles.back();
        // A style that no character uses yet is changed in place, so two tags in a row make one
        // new style, not two. The returned reference is valid only until the next style is added.
        if (!_text.characters.empty() && _text.characters.back().style == int(_text.styles.size()) - 1)
            _text.styles.push_back(style);
        return _text.styles.back();
    }

    /// Changes one property of the style until the tag is closed.
    template <class T> bool Open(std::vector<T>& outer, T Style::* part, T value) {
        Style& style = Next();
        outer.push_back(std::exchange(style.*part, value));
        return true;
    }
    // A closing tag without an opening one changes nothing but still counts as a tag, so it is not
    // shown.
    template <class T> bool Close(std::vector<T>& outer, T Style::* part) {
        if (!outer.empty()) {
            Next().*part = outer.back();
            outer.pop_back();
        }
        return true;
    }

    /// Handles a tag. Returns false if the text between angle brackets is not a tag.
    bool TakeTag(std::string_view tag) {
        if (_literal && tag != "/noparse")
            return false;
        // For `sprite name="x"` the name is "sprite" and the value is `name="x"`; for "color=red"
        // they are "color" and "red".
        size_t nameEnd = tag.find_first_of("= ", 1);
        std::string_view name = tag.substr(0, nameEnd);
        std::string_view value = nameEnd == std::string_view::npos ? "" : tag.substr(nameEnd + 1);
        if (name == "color") {
            auto color = Color::Parse(WithoutQuotes(value));
            // A value that cannot be parsed returns false, which leaves the tag visible as text.
            return color && Open(_colors, &Style::color, color);
        }
        if (name == "/color")
            return Close(_colors, &Style::color);
        if (name == "size") {
            auto size = ParseMeasure(value);
            return size && Open(_sizes, &Style::size, SizeOf(*size));
        }
        if (name == "/size")
            return Close(_sizes, &Style::size);
        if (name == "cspace") {
            // Here "em" refers to the size in force at the tag: 0.5em within size 30 gives 15.
            auto space = ParseMeasure(value);
            return space && Open(_spacings, &Style::spacing,
                                 space->value * (space->unit == "em" ? _text.styles.back().size : 1));
        }
        if (name == "/cspace")
            return Close(_spacings, &Style::spacing);
        if (name == "indent") {
            auto indent = ParseMeasure(value);
            // A percentage is stored as a share with a flag, 15% as 0.15, since the width it
            // refers to is not known here.
            bool isShare = indent && indent->unit == "%";
            return indent && Open(_indents, &Style::indent, {isShare ? indent->value / 100 : indent->value, isShare});
        }
        if (name == "/indent")
            return Close(_indents, &Style::indent);
        if (name == "link") {
            _text.links.emplace_back(WithoutQuotes(value));
            return Open(_links, &Style::link, int(_text.links.size()) - 1);
        }
        if (name == "/link")
            return Close(_links, &Style::link);
        if (name == "sprite")
            return AddSprite(value);
        if (name == "noparse" || name == "/noparse") {
            _literal = name == "noparse";
            return true;
        }
        return false;
    }

    // Shares and signed values refer to the base size of the whole text. With a base of 40, "50%"
    // gives 20, "1.5em" 60, "+8" 48 and "30" simply 30; negative results become 0.
    float SizeOf(Measure size) const {
        float share = size.unit == "%" ? size.value / 100 : size.unit == "em" ? size.value : 0;
        return std::max(0.f, share ? _size * share : size.sign ? _size + size.value : size.value);
    }

    bool AddSprite(std::string_view attributes) {
        std::string_view name = Attribute(attributes, "name");
        if (name.empty())
            return false;
        _text.sprites.emplace_back(name);
        // Copied before Next, which may modify the last style in place or move the list.
        Style before = _text.styles.back();
        Style& style = Next();
        style.sprite = int(_text.sprites.size()) - 1;
        // A sprite does not take on the text color; without a color of its own it is white.
        style.color = Color::Parse(Attribute(attributes, "color")).value_or(Color::White);
        Add(RichText::SpriteCode);
        // Returns to the former style, or the following text would belong to the sprite as well.
        _text.styles.push_back(before);
        return true;
    }

    RichText& _text;
    float _size;
    bool _literal = false;
    std::vector<std::optional<Color>> _colors;
    std::vector<float> _sizes, _spacings;
    std::vector<RichText::Length> _indents;
    std::vector<int> _links;
};

} // namespace

void RichText::Parse(std::string_view text, float size, bool tags) { Parser(*this, size).Run(text, tags); }

} // namespace engine
