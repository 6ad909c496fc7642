#pragma once
#include "engine/core/Component.h"
#include "engine/ui/GraphicEffects.h"

namespace engine {

/// Rounds the corners of the rectangular graphic on its object. Unlike a `Mask` it needs no render texture, so it can
/// be used in every list cell.
class RoundedCorners : public Component, public MeshEffect {
  public:
    void ChangeMesh(Mesh& mesh) override;

    FIELDS(_radius)

  private:
    float _radius = 12;
};

} // namespace engine
