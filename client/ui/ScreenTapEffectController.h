#pragma once

namespace Zav {

/// The sparks under the player's fingers.
struct ScreenTapEffectController {
    static inline bool Disabled = false;
};

} // namespace Zav
