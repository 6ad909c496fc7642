#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct CardMaster;

/// Keyed by card.
struct NavigationCardConfigMaster : MasterBase<int, NavigationCardConfigMaster> {
    int CardId = 0;
    std::vector<int> UnlockFunctionsByStackCount; ///< flags of `NavigationCardUnlockFunctionCategory`
    int UIImageId = 0;

    RowOf<CardMaster> Card() const;

    /// The functions that the card has from a stack count on; only `None` if there are none.
    std::vector<NavigationCardUnlockFunctionCategory> GetUnlockFunctionsByStackCount(int stackCount) const;

    FIELDS(CardId, UnlockFunctionsByStackCount, UIImageId)
};

} // namespace Shared
