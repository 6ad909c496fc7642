/*
 * Collects what a character's ranks give, from two sources: the reward table and the character
 * stories whose conditions name a rank. GetList merges both and sorts them by rank;
 * GetRankUpRewards then picks the part that a rise in rank has reached.
 */
#include "shared/masters/CharacterRankRewardMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/Term.h"
#include "shared/player/UserResponse.h"

using namespace Shared;

MASTER(CharacterRankRewardMaster)

namespace Shared {

std::vector<std::pair<int, Reward>> CharacterRankRewardMaster::GetList(std::span<const int> characterIdHistory,
                                                                       DateTime now) {
    std::vector<std::pair<int, Reward>> rewards;
    for (auto& row : Where([=](auto& row) { return IsValidTerm(*row, now); }))
        if (row->CharacterId == 0 ||
            std::ranges::find(characterIdHistory, row->CharacterId) != characterIdHistory.end())
            rewards.emplace_back(row->Rank, ToReward(*row));
    // GetList only returns chapters with an episode row, so the Get below finds one. The required
    // rank is the condition's second value, hence the size check.
    for (auto& chapter : CharacterEpisodeMaster::GetList(characterIdHistory, now))
        for (auto& condition : EpisodeMaster::Get(chapter->EpisodeKey())->Conditions())
            if (condition->Category == ConditionCategory::CharacterRank && condition->Value.size() > 1)
                rewards.emplace_back(condition->Value[1], Reward{.Category = RewardCategory::Episode,
                                                                 .Id = chapter->Id,
                                                                 .Num = 1,
                                                                 .EpisodeCategory = EpisodeCategory::Character});
    // The stable sort leaves table rewards ahead of stories of the same rank.
    std::ranges::stable_sort(rewards, {}, [](auto& reward) { return reward.first; });
    return rewards;
}

std::vector<Reward> CharacterRankRewardMaster::GetRankUpRewards(std::span<const int> characterIdHistory, int beforeRank,
                                                                const UserResponse& player, DateTime now) {
    std::vector<Reward> rewards;
    // The rank is looked up by the first id of the history, the base id. An empty history counts
    // as rank 0.
    const int rank = characterIdHistory.empty() ? 0 : player.GetCharacterRank(characterIdHistory.front());
    // The old rank is excluded and the new one included: going from 3 to 5 gives the rewards of
    // ranks 4 and 5.
    if (rank > beforeRank)
        for (auto& [needed, reward] : GetList(characterIdHistory, now))
            if (beforeRank < needed && needed <= rank)
                rewards.push_back(reward);
    return rewards;
}

} // namespace Shared
