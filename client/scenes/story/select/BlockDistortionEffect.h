#pragma once
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"

namespace Zav {

/// Shifts blocks of the pictures below it, as far as a clip says at each moment.
class BlockDistortionEffect : public BlockDistortionPostEffect {
  public:
    void Awake() override;
    void Update() override { UpdateMaterial(); }
};

} // namespace Zav
