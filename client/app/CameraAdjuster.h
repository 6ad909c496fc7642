#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// Moves the stage camera so that the safe area shows the whole playfield.
class CameraAdjuster : public Component {
  public:
    void Awake() override;

    /// The scale of the camera's distance.
    float Scale() const { return _scale; }

  private:
    float _scale = 1;
};

} // namespace Zav
