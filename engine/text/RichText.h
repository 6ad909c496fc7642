#pragma once
#include "engine/core/Math.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A text taken apart into its characters and what its tags say about them.
///
///     <color=#D932D9> <color=#D932D980> <color=red>   </color>
///     <size=34> <size=75%> <size=1.5em>  of the text's own size, <size=-4> <size=+4> less or more than it   </size>
///     <cspace=-0.3em>  more or less space after each character   </cspace>
///     <indent=45%> <indent=60>  goes on at that place, and so do the lines that follow   </indent>
///     <link="name">  what a tap on it is about   </link>
///     <sprite name="Coin" color=#FFC800>  a small picture in the line
///     <noparse>  tags are text   </noparse>
///
/// A tag that is never closed holds until the end. What is no tag of these stays in the text.
struct RichText {
    /// A length that may depend on what it is used in.
    struct Length {
        float value = 0;
        bool isShare = false; ///< of the width
    };
    struct Style {
        float size;
        std::optional<Color> color; ///< otherwise that of the text
        float spacing = 0;
        Length indent;
        int link = -1, sprite = -1; ///< in `links` and `sprites`
    };
    struct Character {
        char32_t code;
        int style; ///< in `styles`
    };

    /// What stands for a sprite among the characters.
    static constexpr char32_t SpriteCode = 0xFFFC;

    std::vector<Character> characters;
    std::vector<Style> styles;
    std::vector<std::string> links, sprites;

    /// With `tags` off everything is text: for what people wrote. Line breaks may be \n, \r\n or \r.
    void Parse(std::string_view text, float size, bool tags);
};

} // namespace engine
