/*
 * Defines the shader that scrolls an image: the shift and the speed times the time move the
 * coordinates, and `fract` wraps them so that the image repeats.
 */
#include "client/ui/effects/UVScroll_uGUI.h"

COMPONENT(Zav::UVScroll_uGUI)

namespace Zav {
namespace {

const Shader scroll("UI/Scroll",
                    {Shader::Color("_Color"), Shader::Number("_XShift"), Shader::Number("_XSpeed"),
                     Shader::Number("_YShift"), Shader::Number("_YSpeed"), Shader::Global("_Time")},
                    R"(
vec4 Shade() {
    vec2 moved = uv + vec2(_XShift, _YShift) + vec2(_XSpeed, _YSpeed) * _Time;
    return SampleTexture(fract(moved)) * color * Premultiplied(_Color.rgb, _Color.a);
})");

} // namespace
} // namespace Zav
