#include "engine/draw/WorldRenderer.h"

#include "engine/core/Transform.h"
#include "engine/draw/Renderer.h"

COMPONENT(engine::SpriteRenderer)
COMPONENT(engine::MeshRenderer)

namespace engine {
namespace {

std::vector<WorldRenderer*> all;

} // namespace

const std::vector<WorldRenderer*>& WorldRenderer::All() { return all; }

void WorldRenderer::OnEnable() { all.push_back(this); }
void WorldRenderer::OnDisable() { std::erase(all, this); }

void SpriteRenderer::Draw(const Matrix& worldToTarget) {
    if (_sprite && _color.a > 0)
        Renderer::Draw(*_sprite, worldToTarget * transform().LocalToWorld(), GetMaterial().get(),
                       Color32::From(_color));
}

void MeshRenderer::Draw(const Matrix& worldToTarget) {
    Renderer::Draw(_mesh, worldToTarget * transform().LocalToWorld(), nullptr, GetMaterial().get());
}

} // namespace engine
