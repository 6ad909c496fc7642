#include "client/live/stage/lane/LaneEnd.h"

#include "engine/core/GameObject.h"
#include "engine/draw/Material.h"

COMPONENT(Zav::LaneEnd)

namespace Zav {
namespace {

constexpr const char* Distance = "_LaneEnd"; // 0 disables fading

/// Adds fading to a shader. `_Fade` contains the start and end of the fade, relative to the distance of the lanes' end.
Shader MakeFading(std::string name, Shader::Property property, const std::string& code) {
    return Shader(std::move(name), {std::move(property), Shader::Vector("_Fade", {0.88f, 1}), Shader::Global(Distance)},
                  code + R"(
vec4 Shade() {
    return Unfaded() * (_LaneEnd > 0.0 ? 1.0 - smoothstep(_Fade.x, _Fade.y, 1.0 / (gl_FragCoord.w * _LaneEnd)) : 1.0);
})");
}

// `_Color` belongs to the note type's state, and is multiplied with the vertex colours.
const Shader picture = MakeFading("Live/Picture", Shader::Color("_Color"), R"(
vec4 Unfaded() { return SampleTexture(uv) * color * Premultiplied(_Color.rgb, _Color.a); })");

const Shader band = MakeFading("Live/Band", Shader::Color("_Tint"), R"(
// Sharp edges around a translucent area, through which notes are visible.
vec4 Unfaded() {
    float inside = min(uv.y, 1.0 - uv.y), soft = fwidth(uv.y);
    float alpha = mix(0.95, 0.4, smoothstep(0.04, 0.04 + soft, inside)) * smoothstep(0.0, soft, inside);
    return Premultiplied(_Tint.rgb, _Tint.a) * color * alpha;
})");

const Shader line = MakeFading("Live/Line", Shader::Number("_Opacity", 1), R"(
// A line in the middle of the sprite, with a tenth of its width. Pixels are shaded by coverage, so a line thinner than
// a pixel becomes faint instead of flickering while it moves.
vec4 Unfaded() {
    float away = extra.x - 0.5, reach = 0.6 * length(vec2(dFdx(away), dFdy(away)));
    return color * _Opacity * max(min(away + reach, 0.05) - max(away - reach, -0.05), 0.0) / (2.0 * reach);
})");

} // namespace

void LaneEnd::LateUpdate() {
    if (const Ptr<Camera> camera = _camera ? _camera : Camera::Main())
        Material::SetGlobal(Distance, camera->WorldToScreen(transform().Position()).z);
}

void LaneEnd::OnDisable() { Material::SetGlobal(Distance, 0); }

} // namespace Zav
