/*
 * Keeps the list of enabled visible objects and draws sprites and meshes. Each `Draw` combines the
 * object's own transform with the matrix it is given, so the caller needs to know only the
 * camera's side.
 */
#include "engine/draw/WorldRenderer.h"

#include "engine/core/GameObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"

COMPONENT(engine::WorldRenderer)
COMPONENT(engine::SpriteRenderer)
COMPONENT(engine::MeshRenderer)

namespace engine {
namespace {

std::vector<Visible*> all;

} // namespace

const std::vector<Visible*>& Visible::All() { return all; }

void Visible::OnEnable() { all.push_back(this); }
// The list holds plain pointers, so an object must be disabled before it is destroyed.
void Visible::OnDisable() { std::erase(all, this); }

// Each layer is one bit of the camera's mask: a mask of 8 shows layer 3 only.
bool Visible::IsSeenBy(const Camera& camera) const { return camera.Layers() >> gameObject().Layer() & 1; }

void SpriteRenderer::Draw(const Matrix& worldToTarget) {
    // A camera does not see its own picture.
    if (_sprite && _color.a > 0 && _sprite->GetTexture() != Renderer::Target())
        Renderer::Draw(*_sprite, worldToTarget * transform().LocalToWorld(), GetMaterial().get(),
                       Color32::From(_color));
}

void MeshRenderer::Draw(const Matrix& worldToTarget) {
    Renderer::Draw(_mesh, worldToTarget * transform().LocalToWorld(), nullptr, GetMaterial().get());
}

} // namespace engine
