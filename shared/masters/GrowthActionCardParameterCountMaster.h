#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// How many parameters an action card trains. By the rarity of its card.
struct GrowthActionCardParameterCountMaster : MasterBase<int, GrowthActionCardParameterCountMaster> {
    int RarityId = 0;
    int Value = 0;

    FIELDS(RarityId, Value)
};

} // namespace Shared
