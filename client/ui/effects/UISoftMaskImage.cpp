/*
 * Draws a texture through the shape of a sprite. `SetColorTexture` puts the texture into a new
 * material, and `ChangeMesh` replaces the point in each vertex by the texture coordinates from
 * `ToTexturePoint`, which the subclasses override to crop or rotate. The rotating image marks
 * itself as changed in each `Update`, because its coordinates depend on the time.
 */
#include "client/ui/effects/UISoftMaskImage.h"

#include "client/app/extensions/NumberExtensions.h"
#include "engine/core/Time.h"

COMPONENT(Zav::UISoftMaskImage)
COMPONENT(Zav::UIFixedSoftMaskImage)
COMPONENT(Zav::UIRotateSoftMaskImage)

namespace Zav {
namespace {

constexpr Vector2 Centre{0.5f, 0.5f};

} // namespace

void UISoftMaskImage::SetColorTexture(std::shared_ptr<Texture> texture) {
    _colorTexture = std::move(texture);
    auto material = std::make_shared<engine::Material>(ShaderName);
    if (_colorTexture)
        material->SetTexture(ShaderMaskPropertyName, _colorTexture);
    SetMaterial(std::move(material));
}

void UISoftMaskImage::ChangeMesh(Mesh& mesh) {
    for (Vertex& vertex : mesh.vertices) // `extra` contains the point within the rectangle
        vertex.extra = ToTexturePoint(vertex.extra.XY());
}

Vector2 UIFixedSoftMaskImage::ToTexturePoint(Vector2 point) const {
    if (!_colorTexture || !Sprite())
        return point;
    // For a texture of 200 x 100 and a sprite of 50 x 50, the factor is min(4, 2) = 2 and the
    // block 100 x 100, so the sides of the texture are cut off.
    const Vector2 texture = _colorTexture->Size(), sprite = Sprite()->GetTexture()->Size();
    // The largest area of the texture with the sprite's aspect ratio.
    const Vector2 block = sprite * std::min(texture.x / sprite.x, texture.y / sprite.y);
    return Centre + (point - Centre) * InvertScale(block, texture);
}

Vector2 UIRotateSoftMaskImage::ToTexturePoint(Vector2 point) const {
    const double angle = Time::Now() * _speed;
    const auto cos = float(std::cos(angle)), sin = float(std::sin(angle));
    // Rotating the offset instead of the point keeps the centre in place.
    const Vector2 offset = point - Centre;
    return Centre + Vector2(offset.x * cos - offset.y * sin, offset.x * sin + offset.y * cos);
}

} // namespace Zav
