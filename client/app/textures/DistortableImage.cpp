/*
 * Distorts an image by spreading four corner offsets over its mesh, and tests touches against the
 * outline that the moved corners form.
 */
#include "client/app/textures/DistortableImage.h"

COMPONENT(Zav::DistortableImage)

namespace Zav {

void DistortableImage::Fill(Mesh& mesh) const {
    Image::Fill(mesh);
    // An empty rectangle would cause a division by zero below, so its mesh stays as the base class
    // filled it.
    const Vector2 origin = rect().Rect().Min(), size = rect().Size();
    if (size.x <= 0 || size.y <= 0)
        return;
    for (Vertex& vertex : mesh.vertices) {
        const float u = (vertex.position.x - origin.x) / size.x, v = (vertex.position.y - origin.y) / size.y;
        // Blends along the bottom and top edges by u, then between them by v. At u = 1, v = 1 a
        // vertex moves by exactly TopRightPosition.
        const Vector2 offset =
            Lerp(Lerp(BottomLeftPosition, BottomRightPosition, u), Lerp(TopLeftPosition, TopRightPosition, u), v);
        vertex.position.x += offset.x;
        vertex.position.y += offset.y;
    }
}

bool DistortableImage::Hits(Vector2 localPoint) const {
    const Vector2 size = rect().Size(), point = localPoint - rect().Rect().Min();
    const std::array clockwise{TopLeftPosition + Vector2(0, size.y), TopRightPosition + size,
                               BottomRightPosition + Vector2(size.x, 0), BottomLeftPosition};
    for (size_t i = 0; i < clockwise.size(); ++i) {
        const Vector2 edge = clockwise[(i + 1) % clockwise.size()] - clockwise[i], toPoint = point - clockwise[i];
        if (edge.x * toPoint.y >= edge.y * toPoint.x) // on the edge or to its left
            return false;
    }
    return true;
}

} // namespace Zav
