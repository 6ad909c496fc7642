#pragma once
#include "client/Namespace.h"
#include "engine/draw/ParticleSystem.h"

namespace Zav {

class InputManager;

/// Shows the position of the slider, and highlights its lane while it is held.
class SliderView : public Component {
  public:
    void Update() override;

    FIELDS(link(_inputManager), lane, normalLaneColor, holdingLaneColor, optional(sliderPinks),
           optional(sliderParticle))

  private:
    Ptr<InputManager> _inputManager;
    Ptr<SpriteRenderer> lane;
    Color normalLaneColor, holdingLaneColor;
    std::vector<Ptr<SpriteRenderer>> sliderPinks; ///< around the slider
    Ptr<ParticleSystem> sliderParticle;
    float _alpha = 0; ///< the strength of the glow
};

} // namespace Zav
