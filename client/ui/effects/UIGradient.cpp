/*
 * Tints the vertices of a graphic's mesh by their horizontal position; new colours mark the
 * graphic as changed.
 */
#include "client/ui/effects/UIGradient.h"

COMPONENT(Zav::UIGradient)

namespace Zav {

void UIGradient::SetColor(Color leftColor, Color rightColor) {
    _leftColor = leftColor;
    _rightColor = rightColor;
    FieldsChanged();
}

void UIGradient::FieldsChanged() {
    if (const auto graphic = GetComponent<Graphic>())
        graphic->MarkChanged();
}

void UIGradient::ChangeMesh(Mesh& mesh) {
    if (mesh.triangles.empty())
        return;
    // Adding 127 rounds to the nearest value: 200 * 200 gives 40127 / 255 = 157 instead of 156. A
    // factor of 255 leaves the other value as it is.
    const auto multiply = [](uint8_t a, uint8_t b) { return uint8_t((a * b + 127) / 255); };
    // The first and last vertices define the ends of the gradient; vertices beyond them get the
    // nearer end's colour.
    const float left = mesh.vertices.front().position.x, width = mesh.vertices.back().position.x - left;
    for (Vertex& vertex : mesh.vertices) {
        const float share = width == 0 ? 0 : Clamp01((vertex.position.x - left) / width);
        const Color32 own = vertex.color, tint = Color32::From(Lerp(_leftColor, _rightColor, share));
        vertex.color = {multiply(own.r, tint.r), multiply(own.g, tint.g), multiply(own.b, tint.b),
                        multiply(own.a, tint.a)};
    }
}

} // namespace Zav
