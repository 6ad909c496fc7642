#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

/// From which card of a type on a player gets cards of this kind.
struct BingoCardMaster : MasterBase<int, BingoCardMaster> {
    int Id = 0;
    BingoCardType CardType = BingoCardType::Normal;
    int MinCardNumber = 0;
    int LotNumberNeedPoint = 0; ///< points for a ball
    int RewardPhaseId = 0;
    std::vector<int> CardImageIDs;

    /// The picture of a card, whose number counts on from the first of its kind.
    std::string GetTexturePath(int cardNumber) const;

    FIELDS(Id, CardType, MinCardNumber, LotNumberNeedPoint, RewardPhaseId, CardImageIDs)
};

ENUM(BingoRewardCategory, Bingo, Hit, Complete)

struct BingoRewardMaster : MasterBase<int, BingoRewardMaster> {
    int Id = 0;
    int RewardPhaseId = 0;
    BingoRewardCategory Category = BingoRewardCategory::Bingo;
    int MaxCount = 0;
    Shared::RewardCategory RewardCategory{};
    int RewardId = 0;
    int RewardAmount = 0;

    FIELDS(Id, RewardPhaseId, Category, MaxCount, RewardCategory, RewardId, RewardAmount)
};

} // namespace Shared
