#pragma once
#include "client/Namespace.h"
#include "engine/draw/ParticleSystem.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// Parses a code such as "#ff8800".
inline Color ParseOrDefault(std::string_view code, Color otherwise) { return Color::Parse(code).value_or(otherwise); }

/// Parses the character's colour code, with or without its "#".
inline std::optional<Color> CharacterColorOf(const CharacterMaster& character) {
    const std::string& code = character.ColorCode;
    return Color::Parse(code.starts_with('#') ? code : "#" + code);
}

/// Sets the start colour and keeps its alpha.
inline void SetStartColorRGB(ParticleSystem& particles, Color color) {
    particles.SetStartColor(color.WithAlpha(particles.StartColor().a));
}

} // namespace Zav
