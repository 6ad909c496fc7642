/*
 * Gives all vertices of a graphic's mesh one colour, and marks the graphic as changed whenever
 * this is switched on or off.
 */
#include "engine/ui/controls/DisabledColor.h"

#include "engine/ui/Graphic.h"

COMPONENT(engine::DisabledColor)

namespace engine {

void DisabledColor::ChangeMesh(Mesh& mesh) {
    for (Vertex& vertex : mesh.vertices)
        vertex.color = Color32::From(_color);
}

void DisabledColor::OnEnable() {
    if (auto graphic = GetComponent<Graphic>())
        graphic->MarkChanged();
}

void DisabledColor::OnDisable() { OnEnable(); }

} // namespace engine
