#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Where the pictures of certain cards stand on the home screen instead, see `CardMaster`. By card.
struct CardHomeDisplayMaster : MasterBase<int, CardHomeDisplayMaster> {
    int CardId = 0;
    std::vector<float> IllustHeadDistances;
    std::vector<float> IllustCenterDistances;

    FIELDS(CardId, IllustHeadDistances, IllustCenterDistances)
};

} // namespace Shared
