#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Reward.h"

namespace Shared {

struct UserResponse;

/// The reward for a character rank.
struct CharacterRankRewardMaster : MasterBase<int, CharacterRankRewardMaster> {
    int Id = 0;
    int CharacterId = 0; ///< 0 for all
    int Rank = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;
    DateTime StartDate;
    DateTime EndDate;

    using MasterBase::GetList;
    /// All ranks and their rewards, including the stories that a rank unlocks.
    static std::vector<std::pair<int, Reward>> GetList(std::span<const int> characterIdHistory, DateTime now);
    /// The player's rewards for all ranks above another one.
    static std::vector<Reward> GetRankUpRewards(std::span<const int> characterIdHistory, int beforeRank,
                                                const UserResponse& player, DateTime now);

    FIELDS(Id, CharacterId, Rank, Category, RewardId, Amount, StartDate, EndDate)
};

} // namespace Shared
