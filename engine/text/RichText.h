#pragma once
#include "engine/core/Math.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Parsed markup: a text's characters with the styles from its tags.
///
///     <color=#D932D9> <color=#D932D980> <color=red>   </color>
///     <size=34> <size=75%> <size=1.5em>  of the text's own size, <size=-4> <size=+4> less or more than it   </size>
///     <cspace=-0.3em>  more or less space after each character   </cspace>
///     <indent=45%> <indent=60>  moves to that position, where the following lines start too   </indent>
///     <link="name">  a tap on the text reports this name   </link>
///     <sprite name="Coin" color=#FFC800>  a small image in the line
///     <noparse>  tags are text   </noparse>
///
/// An unclosed tag applies until the end. Unknown tags stay in the text.
struct RichText {
    /// An absolute or relative length.
    struct Length {
        float value = 0;
        bool isShare = false; ///< a fraction of the width
    };
    struct Style {
        float size;
        std::optional<Color> color; ///< empty for the text's own colour
        float spacing = 0;
        Length indent;
        int link = -1, sprite = -1; ///< in `links` and `sprites`
    };
    struct Character {
        char32_t code;
        int style; ///< in `styles`
    };

    /// The placeholder character of an inline sprite.
    static constexpr char32_t SpriteCode = 0xFFFC;

    std::vector<Character> characters;
    std::vector<Style> styles;
    std::vector<std::string> links, sprites;

    /// With `tags` off, markup is literal, as needed for player input. Line breaks may be \n, \r\n or \r.
    void Parse(std::string_view text, float size, bool tags);
};

} // namespace engine
