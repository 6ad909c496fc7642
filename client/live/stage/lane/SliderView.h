#pragma once
#include "client/Namespace.h"
#include "engine/draw/ParticleSystem.h"

namespace Zav {

class InputManager;

/// Shows where the slider is, and lights up its lane while it is held.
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
    float _alpha = 0; ///< how much it glows
};

} // namespace Zav
