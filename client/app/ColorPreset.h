/*
 * Fixed text colours, computed at compile time from bytes or given directly as fractions.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/core/Math.h"

namespace Zav {

// Maps 0 to 255 onto 0 to 1, so 51 becomes 0.2. The result is opaque, and the range is not
// checked.
constexpr Color ColorFromBytes(int r, int g, int b) { return {float(r) / 255, float(g) / 255, float(b) / 255, 1}; }

/// The text colours for numbers at or beyond a limit.
struct ColorPreset {
    static constexpr Color DefaultText = ColorFromBytes(51, 51, 51);
    static constexpr Color Coin = Color::White;
    static constexpr Color MaxAmount = ColorFromBytes(230, 98, 48); ///< at its maximum
    static constexpr Color Shortage = ColorFromBytes(249, 23, 135);
    static constexpr Color MaxParameter = ColorFromBytes(217, 253, 112);
    // Equal to `Shortage`, so colour alone does not tell the two apart.
    static constexpr Color ParameterUp = ColorFromBytes(249, 23, 135);
    static constexpr Color ParameterDown = ColorFromBytes(68, 158, 188);
    static constexpr Color UpwardColor{1, 0.651f, 0, 1};
    static constexpr Color DownwardColor{0.424f, 0.698f, 0.973f, 1};
};

} // namespace Zav
