#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

/// What a card gives when its bond reaches a value. The filters are 0 where any card will do.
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

// The bond of a card runs through its rewards, and goes on behind the last one in steps of that one's value. A table
// too short for that, or without a step, has no level to give.

int GetLevelFromAffection(std::span<const CardAffectionRewardMaster::Row> rows, int affection);
int GetAffectionFromLevel(std::span<const CardAffectionRewardMaster::Row> rows, int level);
/// What each new level brings, and whether it is the step that repeats.
std::vector<std::pair<bool, CardAffectionRewardMaster::Row>>
GetLevelUpRewards(std::span<const CardAffectionRewardMaster::Row> rows, int beforeLevel, int afterLevel);

} // namespace Shared
