#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Keyed by level.
struct ParameterLevelMaster : MasterBase<int, ParameterLevelMaster> {
    int Level = 0;
    int NeedsCharacterRank = 0;
    float EffectValue = 0; ///< in percent
    int TotalExp = 0;

    std::string EffectValueText() const;
    /// The experience at which a level begins; empty beyond the highest level.
    static std::optional<int> LevelToExp(int level);

    FIELDS(Level, NeedsCharacterRank, EffectValue, TotalExp)
};

} // namespace Shared
