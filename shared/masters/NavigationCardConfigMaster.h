#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct CardMaster;

/// By card.
struct NavigationCardConfigMaster : MasterBase<int, NavigationCardConfigMaster> {
    int CardId = 0;
    std::vector<int> UnlockFunctionsByStackCount; ///< flags of `NavigationCardUnlockFunctionCategory`
    int UIImageId = 0;

    RowOf<CardMaster> Card() const;

    /// What the card does from a stack count on; `None` alone when that is nothing.
    std::vector<NavigationCardUnlockFunctionCategory> GetUnlockFunctionsByStackCount(int stackCount) const;

    FIELDS(CardId, UnlockFunctionsByStackCount, UIImageId)
};

} // namespace Shared
