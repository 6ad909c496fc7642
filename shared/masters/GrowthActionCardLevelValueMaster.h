#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// How much an action card's own level increases its training effect. Keyed by level.
struct GrowthActionCardLevelValueMaster : MasterBase<int, GrowthActionCardLevelValueMaster> {
    int Level = 0;
    int Rate = 0; ///< in ten-thousandths

    FIELDS(Level, Rate)
};

} // namespace Shared
