#include "client/ui/effects/ImageTriangle.h"

COMPONENT(Zav::ImageTriangle)

namespace Zav {
namespace {

// The outline of a triangle that points up. Lengths are relative to half the image size.
const Shader triangle("UI/Triangle", {Shader::Number("_Radius", 0.75f), Shader::Number("_Thickness", 0.01f)}, R"(
vec4 Shade() {
    vec2 point = uv * 2.0 - 1.0;
    float edge = max(-point.y, 0.866025 * abs(point.x) + 0.5 * point.y) - 0.5 * _Radius;
    return color * (1.0 - smoothstep(0.0, fwidth(edge), abs(edge) - _Thickness));
})");

} // namespace
} // namespace Zav
