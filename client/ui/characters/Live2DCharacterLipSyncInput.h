#pragma once
#include "engine/model/puppet/PuppetFace.h"
#include "framework/sound/SingleAcbPlayer.h"

namespace Zarodor::Addons::Live2D {

/// Opens the model's mouth according to the volume of a voice.
class Live2DCharacterLipSyncInput final : public Component {
  public:
    float Gain = 1;      ///< from 1 to 15
    float Smoothing = 0; ///< from 0 to 1, in tenths of a second
    /// Returns the current volume. An empty function means silence.
    std::function<float()> RmsGetter;

    void Initialize(std::shared_ptr<Sound::VoicePlayer> player);
    void Update() override;

    FIELDS(Gain, Smoothing, own(_target))

  private:
    Ptr<PuppetMouth> _target;
    float _lastRms = 0, _velocityBuffer = 0;
};

} // namespace Zarodor::Addons::Live2D
