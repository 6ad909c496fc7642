#pragma once
#include "client/app/sound/IEffectData.h"
#include "engine/draw/Sprite.h"
#include "shared/live/Enums.h"

namespace Zav {

/// What a button of the pad does: it plays a sound, or changes the music while it is held.
class DJButtonConfig final : public IEffectData {
  public:
    std::string Name;
    DJSimulatorSE SimulatorSEName = DJSimulatorSE::None; ///< `None` for an effect
    LiveSECategory SECategory = LiveSECategory::None;    ///< `None` for the sounds of the DJ simulator
    std::shared_ptr<Sprite> Icon;

    /// The name of the sound's cue; empty for an effect.
    std::string SEName() const { return SimulatorSEName == DJSimulatorSE::None ? "" : ToText(SimulatorSEName); }
    DJButtonType Type() const {
        if (SimulatorSEName != DJSimulatorSE::None)
            return DJButtonType::SE;
        return _isFixed ? DJButtonType::FixedEffect : DJButtonType::FlexibleEffect;
    }

    int EffectType() const override { return _effectType; }
    float EffectParameter() const override { return _effectParameter; }
    void SetEffectParameter(float value) { _effectParameter = value; }

    FIELDS(Name, SimulatorSEName, SECategory, _effectType, _isFixed, _effectParameter, optional(Icon))

  private:
    int _effectType = 0; ///< an index into the `SoundManagerConfig`
    bool _isFixed = false;
    float _effectParameter = 0; ///< from 0 to 1
};

} // namespace Zav
