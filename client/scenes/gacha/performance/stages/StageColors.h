#pragma once
#include "client/Namespace.h"
#include "shared/masters/CharacterMaster.h"

#include <optional>

namespace Zav {

/// Where a character's colour code cannot be read.
inline constexpr Color DefaultCharacterColor{1, 0.92156863f, 0.015686275f, 1};

/// The code may lack its "#".
inline std::optional<Color> CharacterColorOf(const CharacterMaster& character) {
    const std::string& code = character.ColorCode;
    return Color::Parse(code.starts_with('#') ? code : "#" + code);
}

} // namespace Zav
