/*
 * Turns progress in an aggregation into the rewards it earns, using the merged lists of
 * EventAggregationBaseMaster, which include shared templates.
 */
#include "shared/masters/EventRewardMasters.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(EventPointRewardMaster)
MASTER(EventRankingRewardMaster)
MASTER(EventAllPlayerRewardMaster)
MASTER(EventFreeRewardMaster)

namespace Shared {

std::vector<Reward> EventPointRewardMaster::GetRewards(int aggregationId, int prevPoint, int currentPoint) {
    std::vector<Reward> rewards;
    // The previous points are exclusive and the current ones inclusive, so consecutive calls grant
    // nothing twice: going from 100 to 300 grants rewards at 200 and 300, but not at 100.
    for (auto& row : EventAggregationBaseMaster::Get(aggregationId)->GetEventPointRewardMasters())
        if (prevPoint < row->RequiredPoint && row->RequiredPoint <= currentPoint)
            rewards.push_back(ToReward(*row));
    return rewards;
}

std::vector<Reward> EventRankingRewardMaster::GetRewards(int aggregationId, int rank) {
    std::vector<Reward> rewards;
    // Both ends of a rank range are inclusive, so ranks 1 to 10 include the tenth.
    for (auto& row : EventAggregationBaseMaster::Get(aggregationId)->GetEventRankingRewardMasters())
        if (rank > 0 && row->HighestRanking <= rank && rank <= row->LowestRanking)
            rewards.push_back(ToReward(*row));
    return rewards;
}

} // namespace Shared
