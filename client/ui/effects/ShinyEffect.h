#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"

namespace Zav {

/// While enabled, moves a highlight across the graphic on its object repeatedly. Any other material, such as the
/// loading state, takes precedence.
class ShinyEffect : public Component, public MaterialEffect {
  public:
    /// The delay of the first pass in seconds. A negative value starts in the middle of the pass.
    void SetInitialPlayDelay(float value) { _initialPlayDelay = value; }

    std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>& material) override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

    FIELDS(_duration, _loopDelay, _initialPlayDelay, _brightness)

  private:
    float _duration = 0.8f, _loopDelay = 2, _initialPlayDelay = 0;
    float _brightness = 0.2f; ///< added at the centre of the highlight

    std::shared_ptr<Material> _material;
    double _enabledAt = 0;
};

} // namespace Zav
