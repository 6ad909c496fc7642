/*
 * Registers the ring component and defines the "UI/Ring" shader, whose radius and angles the
 * component supplies. The shader maps the image to -1 to 1 and draws a line at 0.96 of the radius,
 * adding a glow that fades with distance. Passing x before y to atan makes 0 degrees the top and
 * angles grow clockwise, so an offset of 90 moves the start to the right.
 */
#include "client/scenes/gacha/performance/stagecraft/GachaAnimationRingImage.h"

COMPONENT(Zav::GachaAnimationRingImage)

namespace Zav {
namespace {

// A thin ring segment with a soft glow.
const Shader ring("UI/Ring",
                  {Shader::Number("_Radius", 1), Shader::Number("_StartAngle"), Shader::Number("_EndAngle", 360),
                   Shader::Number("_AngleOffset"), Shader::Number("_Thickness", 0.02f)},
                  R"(
vec4 Shade() {
    vec2 point = extra.xy * 2.0 - 1.0;
    float distance = abs(length(point) - _Radius * 0.96);
    float line = 1.0 - smoothstep(_Thickness * 0.5, _Thickness * 0.5 + fwidth(distance) * 1.5, distance);
    float light = 0.35 * exp(-distance * distance * 900.0);
    float angle = mod(degrees(atan(point.x, point.y)) - _AngleOffset + 720.0, 360.0);
    float shown = step(_StartAngle, angle) * step(angle, _EndAngle);
    return color * max(line, light) * shown;
})");

} // namespace
} // namespace Zav
