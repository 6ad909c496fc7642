#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// The number of parameters that an action card trains. Keyed by the rarity of its card.
struct GrowthActionCardParameterCountMaster : MasterBase<int, GrowthActionCardParameterCountMaster> {
    int RarityId = 0;
    int Value = 0;

    FIELDS(RarityId, Value)
};

} // namespace Shared
