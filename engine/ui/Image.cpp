/*
 * Builds the mesh of a sprite or plain area. `Fill` first fits the bounds to the sprite's aspect
 * ratio if requested, then adds a single quad, a nine-sliced grid or repeated tiles. A partly
 * filled image is built in full and cut afterwards, so its texture and borders are not squeezed as
 * the amount changes.
 */
#include "engine/ui/Image.h"

#include "engine/ui/MeshCuts.h"

COMPONENT(engine::Image)

namespace engine {
namespace {

/// UI sprites are drawn for the reference resolution, where this many pixels are one world unit.
constexpr float ReferencePixels = 100;

// A region 200 pixels wide with 200 pixels per unit becomes 100 wide.
Vector2 SizeOf(const Sprite& sprite) { return sprite.Region().Size() * (ReferencePixels / sprite.PixelsPerUnit()); }

void AddRect(Mesh& mesh, Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, Color32 color) {
    mesh.vertices.reserve(4); // even if it is still empty, for `Graphic::Prepare`
    mesh.triangles.reserve(6);
    // An empty or inverted rectangle adds nothing.
    if (max.x <= min.x || max.y <= min.y)
        return;
    mesh.AddQuad({{min, uvMin, color},
                  {{min.x, max.y}, {uvMin.x, uvMax.y}, color},
                  {max, uvMax, color},
                  {{max.x, min.y}, {uvMax.x, uvMin.y}, color}});
}

void AddSliced(Mesh& mesh, Rect bounds, const Sprite& sprite, float borderScale, Color32 color) {
    const Borders borders = sprite.GetBorders();
    const Vector2 size = SizeOf(sprite), pixels = sprite.Region().Size();
    // If the borders do not fit, they shrink by the same factor, so that round corners stay round.
    const float fitX = bounds.width / std::max(size.x / pixels.x * (borders.left + borders.right), 1e-3f);
    // The lower limit avoids a division by zero for a sprite without borders on this axis.
    const float fitY = bounds.height / std::max(size.y / pixels.y * (borders.bottom + borders.top), 1e-3f);
    // Converts from sprite pixels to canvas units as well. With 30-pixel borders left and right,
    // one unit per pixel and a width of 48, the fit is 48 / 60 = 0.8, so each border becomes 24
    // wide and they meet in the middle.
    const float scale = std::min({borderScale, fitX, fitY}) * size.x / pixels.x;

    const Rect uv = sprite.Uv();
    const Vector2 low = bounds.Min(), high = bounds.Max(), uvLow = uv.Min(), uvHigh = uv.Max();
    // The borders' texture coordinates ignore `scale`: a shrunken border still shows its whole
    // part of the sprite.
    const Vector2 uvScale{uv.width / pixels.x, uv.height / pixels.y};
    mesh.AddGrid({low.x, low.x + borders.left * scale, high.x - borders.right * scale, high.x},
                 {low.y, low.y + borders.bottom * scale, high.y - borders.top * scale, high.y},
                 {uvLow.x, uvLow.x + borders.left * uvScale.x, uvHigh.x - borders.right * uvScale.x, uvHigh.x},
                 {uvLow.y, uvLow.y + borders.bottom * uvScale.y, uvHigh.y - borders.top * uvScale.y, uvHigh.y}, color);
}

void AddTiled(Mesh& mesh, Rect bounds, const Sprite& sprite, Color32 color) {
    const Vector2 tile = SizeOf(sprite), end = bounds.Max();
    const Rect uv = sprite.Uv();
    // Tiny tiles are a mistake in the template, and must not fill the memory.
    constexpr float Most = 100;
    // Limits each axis to about 100 tiles by stretching them: 5-wide tiles in a width of 1000
    // become 10 wide.
    const Vector2 step = {std::max(tile.x, bounds.width / Most), std::max(tile.y, bounds.height / Most)};
    for (float y = bounds.y; y < end.y; y += step.y)
        for (float x = bounds.x; x < end.x; x += step.x) {
            // The last tile in a row or column is cut, not squeezed: a width of 250 with 100-wide
            // tiles shows half of the third, with half of its texture.
            Vector2 shown = {std::min(1.f, (end.x - x) / step.x), std::min(1.f, (end.y - y) / step.y)};
            AddRect(mesh, {x, y}, Vector2{x, y} + step * shown, uv.Min(), uv.Min() + uv.Size() * shown, color);
        }
}

} // namespace

Vector2 Image::PreferredSize() const { return _sprite ? SizeOf(*_sprite) : Vector2(); }

std::shared_ptr<Texture> Image::MainTexture() const { return _sprite ? _sprite->GetTexture() : nullptr; }

void Image::Fill(Mesh& mesh) const {
    const Color32 color = Color32::From(Color());
    Rect bounds = rect().Rect();
    if (!_sprite)
        AddRect(mesh, bounds.Min(), bounds.Max(), {}, {}, color);
    else {
        if (_preservesAspect) {
            // The pivot determines how the free space is distributed.
            Vector2 size = PreferredSize();
            // A 200 x 100 sprite in a 300 x 300 rectangle is scaled by min(1.5, 3) to 300 x 150.
            Vector2 fitted = size * std::min(bounds.width / size.x, bounds.height / size.y);
            // Positions are relative to the pivot, so a centred pivot centres the image, and a
            // pivot of (0, 0) keeps it at the lower left.
            Vector2 corner = -(fitted * rect().Pivot());
            bounds = {corner.x, corner.y, fitted.x, fitted.y};
        }
        const Rect uv = _sprite->Uv();
        if (_kind == ImageKind::Tiled)
            AddTiled(mesh, bounds, *_sprite, color);
        else if (_kind != ImageKind::Simple && _sprite->GetBorders() != Borders())
            AddSliced(mesh, bounds, *_sprite, _borderScale, color);
        else
            AddRect(mesh, bounds.Min(), bounds.Max(), uv.Min(), uv.Max(), color);
    }
    if (_kind != ImageKind::Filled || _fillAmount >= 1)
        return;
    const Vector2 low = bounds.Min(), high = bounds.Max();
    // The vector points to the side that is kept. For `Right` from x = 0 to 200 and an amount of
    // 0.25, the cut is at x = 50 and the left part stays.
    switch (_fillDirection) {
    case FillDirection::Right:
        return CutMesh(mesh, Lerp(low, high, _fillAmount), {-1, 0});
    case FillDirection::Left:
        return CutMesh(mesh, Lerp(high, low, _fillAmount), {1, 0});
    case FillDirection::Up:
        return CutMesh(mesh, Lerp(low, high, _fillAmount), {0, -1});
    case FillDirection::Down:
        return CutMesh(mesh, Lerp(high, low, _fillAmount), {0, 1});
    case FillDirection::Clockwise:
        return CutMeshToAngle(mesh, bounds.Center(), _fillAmount * 360);
    case FillDirection::CounterClockwise:
        return CutMeshToAngle(mesh, bounds.Center(), -_fillAmount * 360);
    }
}

} // namespace engine
