#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/ui/GraphicEffects.h"

namespace Zav {

/// Cuts the corners off the picture beside it. Unlike a `Mask` it costs no texture, so every cell of a list may have
/// one. Only for graphics that are one rectangle.
class RoundedCorners : public Component, public MeshEffect {
  public:
    void ChangeMesh(Mesh& mesh) override;

    FIELDS(_radius)

  private:
    float _radius = 12;
};

} // namespace Zav
