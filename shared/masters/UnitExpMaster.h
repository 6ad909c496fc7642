#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// By the player's level with a unit.
struct UnitExpMaster : MasterBase<int, UnitExpMaster> {
    int Level = 0;
    int TotalExp = 0;

    /// The experience at which a level begins; none beyond the highest level.
    static std::optional<int> LevelToExp(int level);

    FIELDS(Level, TotalExp)
};

} // namespace Shared
