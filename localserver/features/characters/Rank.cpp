/*
 * Collects what a character's new ranks earn at the player's current time, then drops the episode
 * rewards, so that callers get only what they have to give.
 */
#include "localserver/features/characters/Rank.h"

#include "shared/masters/CharacterMaster.h"
#include "shared/masters/CharacterRankRewardMaster.h"

namespace LocalServer {

std::vector<Reward> GetRankRewards(const Player& player, const CharacterMaster& character, int oldRank) {
    auto rewards = CharacterRankRewardMaster::GetRankUpRewards(character.IdHistories, oldRank, player.data, player.now);
    std::erase_if(rewards, [](const Reward& reward) { return reward.Category == RewardCategory::Episode; });
    return rewards;
}

} // namespace LocalServer
