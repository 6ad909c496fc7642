#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct StaminaMaster : MasterBase<StaminaCategory, StaminaMaster> {
    StaminaCategory Category{};
    std::string Name;
    int MaxCount = 0;        ///< what recovers by itself ends here
    int RecoverySeconds = 0; ///< for one point
    int MaxAllowCount = 0;   ///< what items restore ends here

    FIELDS(Category, Name, MaxCount, RecoverySeconds, MaxAllowCount)
};

} // namespace Shared
