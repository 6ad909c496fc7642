#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

/// The properties of the bingo cards of a type, from a certain card number on.
struct BingoCardMaster : MasterBase<int, BingoCardMaster> {
    int Id = 0;
    BingoCardType CardType = BingoCardType::Normal;
    int MinCardNumber = 0;
    int LotNumberNeedPoint = 0; ///< points for a ball
    int RewardPhaseId = 0;
    std::vector<int> CardImageIDs;

    /// The image path of a card.
    std::string GetTexturePath(int cardNumber) const;

    FIELDS(Id, CardType, MinCardNumber, LotNumberNeedPoint, RewardPhaseId, CardImageIDs)
};

ENUM(BingoRewardCategory, Bingo NAMED("BINGO"), Hit NAMED("NUMBER HIT"), Complete NAMED("COMPLETE"))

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
