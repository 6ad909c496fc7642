#include "client/Namespace.h"
#include "engine/draw/Shader.h"

// Shaders for the images of the stages. Materials refer to them by name.

namespace Zav {
namespace {

/// One colour, with a trace of the image's shading.
const Shader silhouette("Zav/Silhouette", {Shader::Color("_RGBMulColor")}, R"(
vec4 Shade() {
    vec4 picture = SampleTexture(uv);
    float light = picture.a > 0.0 ? Luminance(picture.rgb / picture.a) : 0.0;
    return Premultiplied(_RGBMulColor.rgb * mix(0.82, 1.0, smoothstep(0.15, 0.75, light)), picture.a) * color;
})");

/// The image multiplied by one colour, as for a light.
const Shader tint("Zav/Tint", {Shader::Color("_RGBMulColor")}, R"(
vec4 Shade() { return SampleTexture(uv) * color * vec4(_RGBMulColor.rgb, 1); })");

/// Maps dark areas to one colour and bright areas to another.
const Shader duotone("Zav/Duotone", {Shader::Color("_BlackColor", Color::Black), Shader::Color("_WhiteColor")}, R"(
vec4 Shade() {
    vec4 picture = SampleTexture(uv);
    float light = picture.a > 0.0 ? Luminance(picture.rgb / picture.a) : 0.0;
    return Premultiplied(mix(_BlackColor.rgb, _WhiteColor.rgb, smoothstep(0.1, 0.9, light)), picture.a) * color;
})");

/// Lines of a mesh in one colour.
const Shader line("Zav/Line", {Shader::Color("_LineColor")}, R"(
vec4 Shade() { return SampleTexture(uv) * color * Premultiplied(_LineColor.rgb, _LineColor.a); })");

} // namespace
} // namespace Zav
