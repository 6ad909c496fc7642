/*
 * Sizes and colours a fan of beams and can spread the inner ones between the two outer ones.
 * LateUpdate works out a thickness for each light, optionally from a sine wave, and passes it to
 * the unit with its colours. The first and last lights act as handles: their own position and
 * rotation are read but not written.
 */
#include "client/scenes/gacha/performance/stagecraft/GachaBeamLights.h"

COMPONENT(Zav::GachaBeamLightUnit)
COMPONENT(Zav::GachaBeamLights)

namespace Zav {

void GachaBeamLightUnit::Render(Vector3 masterScale, float thickness, const GachaBeamLightSetting& setting) {
    const Vector3 scale = masterScale / ScaleUnit;
    // Thickness affects the width only: a master scale of 100 and a thickness of 50 give a local
    // scale of 0.5, 1, 1.
    transform().SetLocalScale({scale.x * thickness / ThicknessUnit, scale.y, scale.z});
    _glow->SetColor(setting.GlowColor());
    _core->SetColor(setting.CoreColor());
}

void GachaBeamLights::LateUpdate() {
    // A single light would make the division by size - 1 below a division by zero.
    if (_lights.size() < 2)
        return;
    static const GachaBeamLightSetting plain;
    const Transform &first = _lights.front()->transform(), &last = _lights.back()->transform();
    const Vector3 firstAngles = first.LocalEulerAngles(), lastAngles = last.LocalEulerAngles();
    const Vector3 firstPosition = first.LocalPosition(), lastPosition = last.LocalPosition();
    for (size_t i = 0; i < _lights.size(); ++i) {
        const float t = float(i) / float(_lights.size() - 1);
        // The phase is in radians. A _waveFrequency of 10 puts ten full waves across the fan.
        const float phase = _waveAnimationTime * _waveAnimationSpeed + t * _waveFrequency * 2 * Pi;
        const float wave = _useWaveAnimation ? _waveAmplitude * std::sin(phase) : 100;
        // With the default fields and the wave on, a sine of -1 gives -50 + 100 = 50, and a sine
        // of 1 gives 150, limited to 100. If the limits cross, the minimum wins.
        const float thickness = std::max(_minThickness, std::min(wave + _thicknessOffset, _maxThickness));
        _lights[i]->Render(_masterScale, thickness, i < _lightSettings.size() ? _lightSettings[i] : plain);
        if (i == 0 || i == _lights.size() - 1)
            continue;
        if (_useRotationMorph)
            _lights[i]->transform().SetLocalEulerAngles(Lerp(firstAngles, lastAngles, t));
        if (_usePositionMorph)
            _lights[i]->transform().SetLocalPosition(Lerp(firstPosition, lastPosition, t));
    }
}

} // namespace Zav
