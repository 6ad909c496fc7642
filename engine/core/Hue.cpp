/*
 * Reads a colour's hue from its strongest channel and the difference of the other two, and gives a
 * colour a new hue by spreading its old highest and lowest channel values anew.
 */
#include "engine/core/Hue.h"

namespace engine {

float HueOf(Color color) {
    const float high = std::max({color.r, color.g, color.b}), range = high - std::min({color.r, color.g, color.b});
    if (range <= 0)
        return 0;
    const float sixths = high == color.r   ? (color.g - color.b) / range
                         : high == color.g ? (color.b - color.r) / range + 2
                                           : (color.r - color.g) / range + 4;
    // Magenta (1, 0, 1) gives -1 sixths, which wraps to 5 and so to 5/6.
    return (sixths < 0 ? sixths + 6 : sixths) / 6;
}

Color WithHue(Color color, float hue) {
    const float high = std::max({color.r, color.g, color.b}), low = std::min({color.r, color.g, color.b});
    auto channel = [&](float offset) {
        // For a hue of 1/3, green has 2 + 3 = 5 sixths, clamped to 0, the high value; red has 7 -
        // 6 = 1, the low one.
        const float sixths = std::fmod((hue - std::floor(hue)) * 6 + offset, 6.f);
        return Lerp(high, low, Clamp01(std::min(sixths, 4 - sixths)));
    };
    return {channel(5), channel(3), channel(1), color.a};
}

} // namespace engine
