#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// Moves the stage camera so that the safe area shows the whole playfield.
class CameraAdjuster : public Component {
  public:
    void Awake() override;

    /// How much further away it is.
    float Scale() const { return _scale; }

  private:
    float _scale = 1;
};

} // namespace Zav
