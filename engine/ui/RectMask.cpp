/*
 * Computes the padded area of the mask, both as a rectangle for clipping and hit tests and as a
 * mesh whose vertex alpha forms the soft edges.
 */
#include "engine/ui/RectMask.h"

COMPONENT(engine::RectMask)

namespace engine {

Rect RectMask::Area() const {
    Rect rect = static_cast<RectTransform&>(transform()).Rect();
    // Padding wider than the rectangle gives an empty area, never a negative size.
    return {rect.x + _padding.left, rect.y + _padding.bottom,
            std::max(0.f, rect.width - _padding.left - _padding.right),
            std::max(0.f, rect.height - _padding.bottom - _padding.top)};
}

void RectMask::GetShape(Mesh& mesh) const {
    const Rect area = Area();
    mesh.Clear();
    mesh.AddGrid({area.x, area.x + _softness.left, area.Max().x - _softness.right, area.Max().x},
                 {area.y, area.y + _softness.bottom, area.Max().y - _softness.top, area.Max().y}, {}, {},
                 Color32::White);
    // The grid has four by four vertices, in rows from the bottom. Clearing an outer row or column
    // makes the alpha rise to full over the softness; an edge without softness stays opaque.
    for (size_t i = 0; i < 4; ++i) {
        if (_softness.left > 0)
            mesh.vertices[i * 4].color = Color32::Clear;
        if (_softness.right > 0)
            mesh.vertices[i * 4 + 3].color = Color32::Clear;
        if (_softness.bottom > 0)
            mesh.vertices[i].color = Color32::Clear;
        if (_softness.top > 0)
            mesh.vertices[12 + i].color = Color32::Clear;
    }
}

} // namespace engine
