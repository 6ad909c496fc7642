#pragma once
#include "client/app/sound/IEffectData.h"
#include "engine/sound/CuePlayer.h"

namespace Zav {

/// What an effect does to the music while somebody slides or holds a button.
ENUM(MusicEffectKind, None,
     HighPass, ///< the value is the place of the hearing range below which nothing is heard
     LowPass,  ///< above which
     Reverb,   ///< how much of the room is heard
     Echo,     ///< a repeat after that part of a measure
     Roll,     ///< a piece of that part of a measure is repeated
     Trans)    ///< the sound goes on and off that often in a measure

struct MusicEffectConfig {
    MusicEffectKind Kind = MusicEffectKind::None;
    float Min = 0, Max = 1;     ///< the values for the parameters 0 and 1
    bool IsExponential = false; ///< equal steps of the parameter multiply the value, instead of adding to it

    float ValueAt(float parameter) const;

    FIELDS(Kind, Min, Max, IsExponential)
};

/// The effects of the music by the numbers that charts and buttons give. Those from 11 on have a rhythm.
struct SoundManagerConfig : Asset {
    std::vector<MusicEffectConfig> Effects;
    FIELDS(Effects)
};

/// Leads the music through its effects, one at a time.
class MusicEffects {
  public:
    explicit MusicEffects(std::shared_ptr<const SoundManagerConfig> config) : _config(std::move(config)) {}

    /// Once a frame. Null for none. With `isNew` an effect of the same kind begins again.
    void Update(CuePlayer& player, const IEffectData* data, bool isNew, float measureLength);

  private:
    std::shared_ptr<const SoundManagerConfig> _config;
    MusicEffectKind _kind = MusicEffectKind::None;
    int _start = 0; ///< counts the beginnings
};

} // namespace Zav
