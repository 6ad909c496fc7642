#include "engine/draw/Shader.h"

// The shaders that scenes and code request by name. "Sprite", which draws what has no material, and the blur belong to
// the renderer. Features define their own beside their code.

namespace engine {
namespace {

const Shader additive("UI/Additive", {}, "vec4 Shade() { return vec4((SampleTexture(uv) * color).rgb, 0.0); }");

// The drawn texture is the mask; `extra` is the position in the texture that shows through it.
const Shader softMask("Hidden/UI/SoftMask", {Shader::Texture("_ColorTex")},
                      "vec4 Shade() { return texture(_ColorTex, extra.xy) * SampleTexture(uv) * color; }");

// `extra` contains the hue rotation in degrees (subtracted), and the saturation and brightness in percent.
const Shader shiftHsb("UI/ShiftHSB", {}, R"(
vec4 Shade() {
    vec4 picture = SampleTexture(uv);
    float turn = -radians(extra.x), light = Luminance(picture.rgb);
    // Rotating about the grey axis changes only the hue.
    vec3 axis = vec3(0.57735);
    vec3 turned = picture.rgb * cos(turn) + cross(axis, picture.rgb) * sin(turn) + axis * dot(axis, picture.rgb) * (1.0 - cos(turn));
    vec3 shifted = mix(vec3(light), turned, extra.y / 100.0) * extra.z / 100.0;
    return vec4(clamp(shifted, 0.0, picture.a), picture.a) * color;
})");

// A band of light that moves across the texture. `_Location` runs from 0 (before it) to 1 (past it).
const Shader shine("UI/Shine",
                   {Shader::Number("_Location"), Shader::Number("_Width", 0.25f), Shader::Number("_Brightness", 0.6f)},
                   R"(
vec4 Shade() {
    vec4 picture = SampleTexture(uv) * color;
    float place = (extra.x + 0.4 * extra.y) / 1.4, middle = mix(-_Width, 1.0 + _Width, _Location);
    float light = (1.0 - smoothstep(0.0, _Width, abs(place - middle))) * _Brightness;
    return vec4(picture.rgb + picture.a * light, picture.a);
})");

// Shows the texture where the rule texture is darker than the progress.
const Shader transition("Zarodor/ADV/Transition", {Shader::Texture("_RuleMap"), Shader::Number("_Val")}, R"(
vec4 Shade() {
    const float Softness = 0.1;
    float shown = (_Val * (1.0 + Softness) - Luminance(texture(_RuleMap, uv).rgb)) / Softness;
    return SampleTexture(uv) * color * clamp(shown, 0.0, 1.0);
})");

const Shader
    backgroundFilter("Zarodor/ADV/BackgroundFilter",
                     {Shader::Number("_Weight"), Shader::Number("_SepiaDarkness"), Shader::Keyword("_USE_SEPIA")}, R"(
vec4 Shade() {
    vec4 picture = SampleTexture(uv);
    vec3 sepia = Luminance(picture.rgb) * vec3(1.07, 0.91, 0.68) * (1.0 - _SepiaDarkness);
    vec3 film = _USE_SEPIA ? min(sepia, picture.a) : picture.rgb;
    return vec4(mix(picture.rgb, film, _Weight), picture.a) * color;
})");

} // namespace
} // namespace engine
