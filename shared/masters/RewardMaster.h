#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Reward.h"

namespace Shared {

struct RewardMaster : MasterBase<int, RewardMaster> {
    int Id = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;

    FIELDS(Id, Category, RewardId, Amount)
};

/// The reward of a row that has a Category, a RewardId and an Amount.
template <class Row> Reward ToReward(const Row& row) {
    return {.Category = row.Category, .Id = row.RewardId, .Num = row.Amount};
}

} // namespace Shared
