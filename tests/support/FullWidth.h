#pragma once
#include "engine/core/Text.h"

/// Letters and digits as a Japanese input method types them: "A1" becomes "Ａ１".
inline std::string InFullWidth(std::string_view text) {
    constexpr char32_t Distance = U'Ａ' - U'A';
    std::string wide;
    for (const char character : text)
        engine::AppendCharacter(wide, char32_t(character) + Distance);
    return wide;
}
