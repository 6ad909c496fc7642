#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

/// The diamond price of restoring a stamina, which changes with each purchase in a day.
struct VoltageRecoverMaster : MasterBase<int, VoltageRecoverMaster> {
    int Id = 0;
    StaminaCategory Category{};
    int MinRecoveredCount = 0; ///< applies from this purchase on
    int DiamondAmount = 0;
    int VoltageRecoverAmount = 0;

    /// The row for the n-th purchase of the day, counted from 1.
    static Row GetByCount(StaminaCategory category, int count);
    static int GetRecoverDiamondAmountMax(StaminaCategory category);
    /// How many more purchases the current price applies to. 0 when it does not change any more.
    static int GetRemainingCount(StaminaCategory category, int recoveryCountThisTime);

    FIELDS(Id, Category, MinRecoveredCount, DiamondAmount, VoltageRecoverAmount)
};

} // namespace Shared
