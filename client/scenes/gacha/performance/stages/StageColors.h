#pragma once
#include "client/app/extensions/ColorExtensions.h"

namespace Zav {

/// Used when a character's colour code is invalid.
inline constexpr Color DefaultCharacterColor{1, 0.92156863f, 0.015686275f, 1};

} // namespace Zav
