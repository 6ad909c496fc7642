#include "client/scenes/gacha/performance/stagecraft/GachaAnimationRingImage.h"

COMPONENT(Zav::GachaAnimationRingImage)

namespace Zav {
namespace {

// A thin ring between two angles, with a soft light around it.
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

constexpr const char* Properties[] = {"_Radius", "_StartAngle", "_EndAngle", "_AngleOffset"};

} // namespace

std::shared_ptr<Material> GachaAnimationRingImage::ChangeMaterial(const std::shared_ptr<Material>& material) {
    if (!IsActiveAndEnabled() || !material ||
        !std::ranges::all_of(Properties, [&](const char* name) { return material->Has(name); }))
        return material;
    if (_material)
        *_material = *material;
    else
        _material = std::make_shared<Material>(*material);
    const float values[] = {_radius, _startAngle, _endAngle, _angleOffset};
    for (size_t i = 0; i < std::size(values); ++i)
        _material->SetNumber(Properties[i], values[i]);
    return _material;
}

void GachaAnimationRingImage::OnDisable() {
    _material.reset();
    FieldsChanged();
}

void GachaAnimationRingImage::FieldsChanged() {
    if (!_graphic)
        _graphic = GetComponent<Graphic>();
    if (_graphic)
        _graphic->MarkChanged();
}

} // namespace Zav
