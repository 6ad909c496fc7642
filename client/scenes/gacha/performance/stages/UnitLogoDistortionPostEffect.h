#pragma once
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"

namespace Zav {

/// Distorts the frame horizontally while the logo of a unit is shown, and can reduce it to outlines in one colour.
class UnitLogoDistortionPostEffect : public GachaAnimationPostEffect {
  public:
    static constexpr float DistortionUnit = 1000;

    void UpdateMaterial() override;
    void SetBackgroundColor(Color color);

    MORE_FIELDS(GachaAnimationPostEffect, _distortionX, _useColor)

  private:
    float _distortionX = 0; ///< in thousandths of the frame's width
    bool _useColor = false;
};

} // namespace Zav
