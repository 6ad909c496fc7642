#pragma once
#include "client/Namespace.h"
#include "engine/draw/ParticleSystem.h"

namespace Zav {

/// Of a code like "#ff8800".
inline Color ParseOrDefault(std::string_view code, Color otherwise) { return Color::Parse(code).value_or(otherwise); }

/// They stay as transparent as they are.
inline void SetStartColorRGB(ParticleSystem& particles, Color color) {
    particles.SetStartColor(color.WithAlpha(particles.StartColor().a));
}

} // namespace Zav
