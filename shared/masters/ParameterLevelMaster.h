#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// By level.
struct ParameterLevelMaster : MasterBase<int, ParameterLevelMaster> {
    int Level = 0;
    int NeedsCharacterRank = 0;
    float EffectValue = 0; ///< in percent
    int TotalExp = 0;

    FIELDS(Level, NeedsCharacterRank, EffectValue, TotalExp)
};

} // namespace Shared
