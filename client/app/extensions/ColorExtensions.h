#pragma once
#include "client/Namespace.h"
#include "engine/draw/ParticleSystem.h"

namespace Zav {

/// Parses a code such as "#ff8800".
inline Color ParseOrDefault(std::string_view code, Color otherwise) { return Color::Parse(code).value_or(otherwise); }

/// Sets the start colour and keeps its alpha.
inline void SetStartColorRGB(ParticleSystem& particles, Color color) {
    particles.SetStartColor(color.WithAlpha(particles.StartColor().a));
}

} // namespace Zav
