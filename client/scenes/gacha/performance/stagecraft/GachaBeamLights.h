#pragma once
#include "client/Namespace.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

/// The colours of one beam.
struct GachaBeamLightSetting {
    Color GlowColor() const { return _glowColor; }
    Color CoreColor() const { return _coreColor; }

    Color _glowColor = Color::White, _coreColor = Color::White;

    FIELDS(_glowColor, _coreColor)
};

/// One beam of light.
class GachaBeamLightUnit : public Component {
  public:
    static constexpr float ScaleUnit = 100, ThicknessUnit = 100; ///< both values are in hundredths

    void Render(Vector3 masterScale, float thickness, const GachaBeamLightSetting& setting);

    FIELDS(_glow, _core)

  private:
    Ptr<SpriteRenderer> _glow, _core;
};

/// A fan of light beams. A timeline changes its width, rotation and waves.
class GachaBeamLights : public Component {
  public:
    void LateUpdate() override;

    FIELDS(_lightSettings, _lights, _masterScale, _minThickness, _maxThickness, _thicknessOffset, _waveAnimationSpeed,
           _waveAnimationTime, _waveAmplitude, _waveFrequency, _usePositionMorph, _useRotationMorph, _useWaveAnimation)

  private:
    std::vector<GachaBeamLightSetting> _lightSettings; ///< one per light
    std::vector<Ptr<GachaBeamLightUnit>> _lights;
    Vector3 _masterScale{100, 100, 100};
    float _minThickness = 0, _maxThickness = 100, _thicknessOffset = 100;
    float _waveAnimationSpeed = 20, _waveAnimationTime = 0, _waveAmplitude = 50, _waveFrequency = 10;
    // If set, the lights between the first and the last one are interpolated.
    bool _usePositionMorph = false, _useRotationMorph = false;
    bool _useWaveAnimation = false;
};

} // namespace Zav
