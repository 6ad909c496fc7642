#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Keyed by level and rarity.
struct SkillExpMaster : MasterBase<std::tuple<int, int>, SkillExpMaster> {
    int Level = 0;
    int RarityId = 0;
    int TotalExp = 0;

    FIELDS(Level, RarityId, TotalExp)
};

} // namespace Shared
