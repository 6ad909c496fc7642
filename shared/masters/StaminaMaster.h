#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct StaminaMaster : MasterBase<StaminaCategory, StaminaMaster> {
    StaminaCategory Category{};
    std::string Name;
    int MaxCount = 0;        ///< the cap of natural recovery
    int RecoverySeconds = 0; ///< for one point
    int MaxAllowCount = 0;   ///< the cap of recovery by items

    FIELDS(Category, Name, MaxCount, RecoverySeconds, MaxAllowCount)
};

} // namespace Shared
