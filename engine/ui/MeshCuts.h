#pragma once
#include "engine/draw/Mesh.h"

namespace engine {

/// Clips a mesh to the side of a line that `inwards` points to.
void CutMesh(Mesh& mesh, Vector2 point, Vector2 inwards);

/// Clips a mesh to a sector that starts straight up from the centre; positive degrees run clockwise.
void CutMeshToAngle(Mesh& mesh, Vector2 center, float degrees);

} // namespace engine
