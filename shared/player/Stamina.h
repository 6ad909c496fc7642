#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/player/Enums.h"

namespace Shared {

/// A stamina's value when it last changed; recovery since then is not included.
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
