#pragma once
#include "client/Namespace.h"
#include "shared/masters/CharacterMaster.h"

#include <optional>

namespace Zav {

/// Used when a character's colour code is invalid.
inline constexpr Color DefaultCharacterColor{1, 0.92156863f, 0.015686275f, 1};

/// Parses the character's colour code, with or without its "#".
inline std::optional<Color> CharacterColorOf(const CharacterMaster& character) {
    const std::string& code = character.ColorCode;
    return Color::Parse(code.starts_with('#') ? code : "#" + code);
}

} // namespace Zav
