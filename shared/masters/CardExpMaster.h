#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Keyed by level.
struct CardExpMaster : MasterBase<int, CardExpMaster> {
    int Level = 0;
    int TotalExp = 0;

    FIELDS(Level, TotalExp)
};

} // namespace Shared
