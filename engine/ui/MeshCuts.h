#pragma once
#include "engine/draw/Mesh.h"

namespace engine {

/// Keeps what lies on one side of a line: that to which `inwards` points.
void CutMesh(Mesh& mesh, Vector2 point, Vector2 inwards);

/// Keeps the part between the upward line from the centre and one turned from it by so many degrees, clockwise for
/// positive ones.
void CutMeshToAngle(Mesh& mesh, Vector2 center, float degrees);

} // namespace engine
