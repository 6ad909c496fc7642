#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(RaidBossLoopType, Loop, FinalLoop)

struct RaidSpecialBossMaster : MasterBase<int, RaidSpecialBossMaster> {
    int Id = 0;
    int EventId = 0;
    std::vector<int> BossIds; ///< in the order in which they come
    RaidBossLoopType BossLoopType = RaidBossLoopType::Loop;

    FIELDS(Id, EventId, BossIds, BossLoopType)
};

} // namespace Shared
