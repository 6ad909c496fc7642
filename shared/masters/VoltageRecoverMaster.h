#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

/// What diamonds restore of a stamina: the price changes with each time of a day.
struct VoltageRecoverMaster : MasterBase<int, VoltageRecoverMaster> {
    int Id = 0;
    StaminaCategory Category{};
    int MinRecoveredCount = 0; ///< holds from this time on
    int DiamondAmount = 0;
    int VoltageRecoverAmount = 0;

    /// The row for a time of the day, the first of which is 1.
    static Row GetByCount(StaminaCategory category, int count);
    static int GetRecoverDiamondAmountMax(StaminaCategory category);
    /// How many more times the present price holds. An error when it holds for good.
    static int GetRemainingCount(StaminaCategory category, int recoveryCountThisTime);

    FIELDS(Id, Category, MinRecoveredCount, DiamondAmount, VoltageRecoverAmount)
};

} // namespace Shared
