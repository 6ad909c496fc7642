/*
 * Writes the colour shift into every vertex rather than the material, and supplies a material if
 * none is set.
 */
#include "client/ui/effects/ShiftHSBImage.h"

COMPONENT(Zav::ShiftHSBImage)

namespace Zav {

void ShiftHSBImage::Awake() {
    if (!Material())
        SetMaterial(std::make_shared<engine::Material>("UI/ShiftHSB"));
}

void ShiftHSBImage::ChangeMesh(Mesh& mesh) {
    for (Vertex& vertex : mesh.vertices)
        vertex.extra = _hsb;
}

} // namespace Zav
