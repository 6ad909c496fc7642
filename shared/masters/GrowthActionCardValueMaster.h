#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// The training effect of an action card. Keyed by the level of its card.
struct GrowthActionCardValueMaster : MasterBase<int, GrowthActionCardValueMaster> {
    int CardLevel = 0;
    int Value = 0;

    FIELDS(CardLevel, Value)
};

} // namespace Shared
