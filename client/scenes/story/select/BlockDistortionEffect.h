#pragma once
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"

namespace Zav {

/// Shifts blocks of the images below it by amounts that a clip animates.
class BlockDistortionEffect : public BlockDistortionPostEffect {
  public:
    void Awake() override;
    void Update() override { UpdateMaterial(); }
};

} // namespace Zav
