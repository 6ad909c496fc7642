#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/player/Enums.h"

namespace Shared {

/// A kind of stamina when it last changed. It has recovered since then.
struct Stamina {
    DateTime LastModifiedDateTime;
    int LastModifiedValue = 0;

    FIELDS(LastModifiedDateTime, LastModifiedValue)
};

struct RecoveryStaminaResponse {
    OrderedMap<int, int> Stocks;
    OrderedMap<StaminaCategory, Stamina> Staminas;

    DECLARE_FIELDS
};

} // namespace Shared
