#include "client/ui/effects/ImageTriangle.h"

COMPONENT(Zav::ImageTriangle)

namespace Zav {
namespace {

// The outline of a triangle that points up. Lengths are fractions of half the picture.
const Shader triangle("UI/Triangle", {Shader::Number("_Radius", 0.75f), Shader::Number("_Thickness", 0.01f)}, R"(
vec4 Shade() {
    vec2 point = uv * 2.0 - 1.0;
    float edge = max(-point.y, 0.866025 * abs(point.x) + 0.5 * point.y) - 0.5 * _Radius;
    return color * (1.0 - smoothstep(0.0, fwidth(edge), abs(edge) - _Thickness));
})");

} // namespace

std::shared_ptr<Material> ImageTriangle::ChangeMaterial(const std::shared_ptr<Material>& material) {
    if (!IsActiveAndEnabled() || !material || !material->Has("_Radius") || !material->Has("_Thickness"))
        return material;
    auto copy = std::make_shared<Material>(*material);
    copy->SetNumber("_Radius", _radius);
    copy->SetNumber("_Thickness", _thickness);
    return copy;
}

void ImageTriangle::FieldsChanged() {
    if (const auto graphic = GetComponent<Graphic>())
        graphic->MarkChanged();
}

} // namespace Zav
