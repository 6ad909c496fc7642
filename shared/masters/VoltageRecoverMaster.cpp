/*
 * Finds diamond prices in rows that each apply from a purchase number until the category's next
 * row takes over.
 */
#include "shared/masters/VoltageRecoverMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(VoltageRecoverMaster)

namespace Shared {

VoltageRecoverMaster::Row VoltageRecoverMaster::GetByCount(StaminaCategory category, int count) {
    Row last;
    // The last match wins, so a category's rows must come in ascending MinRecoveredCount: with
    // rows from 1 and 4, count 5 matches both and takes the second.
    for (const Row& row :
         Where([=](auto& row) { return row->Category == category && row->MinRecoveredCount <= count; }))
        last = row;
    if (!last)
        throw Error("diamonds do not restore the stamina " + ToText(category));
    return last;
}

int VoltageRecoverMaster::GetRecoverDiamondAmountMax(StaminaCategory category) {
    int most = 0;
    for (auto& row : Where([=](auto& row) { return row->Category == category; }))
        most = std::max(most, row->DiamondAmount);
    return most;
}

int VoltageRecoverMaster::GetRemainingCount(StaminaCategory category, int recoveryCountThisTime) {
    // The nearest higher threshold ends the price: with rows from 1 and 4, count 2 gives 4 - 2 =
    // 2, for purchases 2 and 3.
    std::optional<int> next;
    for (auto& row :
         Where([=](auto& row) { return row->Category == category && row->MinRecoveredCount > recoveryCountThisTime; }))
        next = std::min(next.value_or(row->MinRecoveredCount), row->MinRecoveredCount);
    return next ? *next - recoveryCountThisTime : 0;
}

} // namespace Shared
