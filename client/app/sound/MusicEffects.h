#pragma once
#include "client/app/sound/IEffectData.h"
#include "engine/sound/CuePlayer.h"

namespace Zav {

/// The effects on the music while the player slides or holds a button.
ENUM(MusicEffectKind, None,
     HighPass, ///< the value is the normalized cut-off frequency; lower ones are removed
     LowPass,  ///< likewise; higher ones are removed
     Reverb,   ///< the value is the reverb level
     Echo,     ///< the value is the interval, as a fraction of a measure
     Roll,     ///< loops a slice whose length is the value, as a fraction of a measure
     Trans)    ///< gates the sound; the value is the number of times per measure

struct MusicEffectConfig {
    MusicEffectKind Kind = MusicEffectKind::None;
    float Min = 0, Max = 1;     ///< the values at the parameters 0 and 1
    bool IsExponential = false; ///< equal steps of the parameter multiply the value, instead of adding to it

    float ValueAt(float parameter) const;

    FIELDS(Kind, Min, Max, IsExponential)
};

/// Maps the effect numbers of charts and buttons to effects. Those from 11 on are rhythmic.
struct SoundManagerConfig : Asset {
    std::vector<MusicEffectConfig> Effects;
    FIELDS(Effects)
};

/// Where the beats of the playing music are.
struct MusicRhythm {
    double measureStart = 0;  ///< in frames of the mixer
    float measureSeconds = 0; ///< 0 while it is unknown
};

/// Applies one effect at a time to all sounds on its bus, and none any more once it is destroyed.
class MusicEffects {
  public:
    static constexpr std::string_view Bus = "Music";

    explicit MusicEffects(std::shared_ptr<const SoundManagerConfig> config) : _config(std::move(config)) {}
    MusicEffects(const MusicEffects&) = delete;
    MusicEffects& operator=(const MusicEffects&) = delete;
    ~MusicEffects() { Update(nullptr, false, {}); }

    /// Call once per frame; null means no effect. With `isNew`, or when its slice gets longer, a roll takes a new one.
    void Update(const IEffectData* data, bool isNew, const MusicRhythm& rhythm);

  private:
    std::shared_ptr<const SoundManagerConfig> _config;
    float _slice = 0;       ///< of a roll, as a fraction of a measure
    double _sliceStart = 0; ///< in frames of the mixer
};

} // namespace Zav
