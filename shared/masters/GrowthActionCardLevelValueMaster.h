#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// By how much its own level increases that. By level.
struct GrowthActionCardLevelValueMaster : MasterBase<int, GrowthActionCardLevelValueMaster> {
    int Level = 0;
    int Rate = 0; ///< in ten-thousandths

    FIELDS(Level, Rate)
};

} // namespace Shared
