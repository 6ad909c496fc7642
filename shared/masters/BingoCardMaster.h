#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

/// From which card of a type on a player gets cards of this kind.
struct BingoCardMaster : MasterBase<int, BingoCardMaster> {
    int Id = 0;
    BingoCardType CardType = BingoCardType::Normal;
    int MinCardNumber = 0;
    int LotNumberNeedPoint = 0; ///< points for a ball
    int RewardPhaseId = 0;
    std::vector<int> CardImageIDs;

    FIELDS(Id, CardType, MinCardNumber, LotNumberNeedPoint, RewardPhaseId, CardImageIDs)
};

} // namespace Shared
