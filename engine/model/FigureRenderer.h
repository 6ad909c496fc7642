/*
 * Joins Figure's playback to a world renderer: the mesh that LateUpdate fills is kept as a member,
 * so Draw can use it without moving the figure again.
 */
#pragma once
#include "engine/draw/WorldRenderer.h"
#include "engine/model/Figure.h"

namespace engine {

/// Shows a skeletal figure in the world.
class FigureRenderer final : public WorldRenderer, public Figure {
  public:
    void LateUpdate() override;
    void Draw(const Matrix& worldToTarget) override;

    MORE_FIELDS(WorldRenderer, _firstSkin, _speed, _mixSeconds)

  private:
    void TakeMaterial(std::shared_ptr<Material> material) override { SetMaterial(std::move(material)); }

    Mesh _mesh;
};

} // namespace engine
