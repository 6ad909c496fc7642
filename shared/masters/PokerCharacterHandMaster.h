#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Characters that bring coins when a hand shows all of them.
struct PokerCharacterHandMaster : MasterBase<int, PokerCharacterHandMaster> {
    int Id = 0;
    std::string Name;
    int CoinAmount = 0;
    std::vector<int> CharacterIds;

    FIELDS(Id, Name, CoinAmount, CharacterIds)
};

} // namespace Shared
