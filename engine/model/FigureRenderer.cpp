/*
 * Rebuilds the mesh from the moved figure at each LateUpdate, untinted, and lets Draw place it
 * with the object's transform.
 */
#include "engine/model/FigureRenderer.h"

#include "engine/core/GameObject.h"
#include "engine/draw/Renderer.h"

COMPONENT(engine::FigureRenderer)

namespace engine {

void FigureRenderer::LateUpdate() {
    Move();
    _mesh.Clear();
    Fill(_mesh, Color::White);
}

void FigureRenderer::Draw(const Matrix& worldToTarget) {
    Renderer::Draw(_mesh, worldToTarget * transform().LocalToWorld(), nullptr, GetMaterial().get());
}

} // namespace engine
