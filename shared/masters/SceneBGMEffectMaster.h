#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// How the music sounds on a screen. Keyed by the screen's name.
struct SceneBGMEffectMaster : MasterBase<std::string, SceneBGMEffectMaster> {
    std::string SceneName;
    float LowCutoff = 0; ///< normalized frequencies; the band between them is audible
    float HighCutoff = 1;
    float Volume = 1;

    FIELDS(SceneName, LowCutoff, HighCutoff, Volume)
};

} // namespace Shared
