#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Overrides the position of some cards' illustrations on the home screen; see `CardMaster`. Keyed by card.
struct CardHomeDisplayMaster : MasterBase<int, CardHomeDisplayMaster> {
    int CardId = 0;
    std::vector<float> IllustHeadDistances;
    std::vector<float> IllustCenterDistances;

    FIELDS(CardId, IllustHeadDistances, IllustCenterDistances)
};

} // namespace Shared
