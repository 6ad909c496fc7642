#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

/// The reward when a card's bond reaches a value. The filters are 0 where any card matches.
struct CardAffectionRewardMaster : MasterBase<int, CardAffectionRewardMaster> {
    int Id = 0;
    int RarityId = 0;
    int AttributeId = 0;
    int CharacterId = 0;
    int Affection = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;
    bool IsNoEpisodeOnly = false; ///< only for cards without a story

    FIELDS(Id, RarityId, AttributeId, CharacterId, Affection, Category, RewardId, Amount, IsNoEpisodeOnly)
};

// A card's bond level follows its reward rows, and continues past the last in steps of that row's value. A table that
// is too short, or has no step, yields no level.

int GetLevelFromAffection(std::span<const CardAffectionRewardMaster::Row> rows, int affection);
int GetAffectionFromLevel(std::span<const CardAffectionRewardMaster::Row> rows, int level);
/// The reward of each new level, and whether it is the repeating step.
std::vector<std::pair<bool, CardAffectionRewardMaster::Row>>
GetLevelUpRewards(std::span<const CardAffectionRewardMaster::Row> rows, int beforeLevel, int afterLevel);

} // namespace Shared
