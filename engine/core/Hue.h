#pragma once
#include "engine/core/Math.h"

namespace engine {

/// From 0 to 1: red, then green at a third and blue at two thirds. 0 for greys.
float HueOf(Color color);
/// Keeps saturation, brightness and alpha.
Color WithHue(Color color, float hue);

} // namespace engine
