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

} // namespace Shared
