/*
 * Applies MASTER to the slot machine's row types and searches the gauge rows for the highest
 * border and for the row that a spin count has reached.
 */
#include "shared/masters/SlotMasters.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(SlotRewardMaster)
MASTER(SlotEffectMaster)
MASTER(SlotSpecificBonusMaster)
MASTER(SlotVanticBonusGaugeMaster)

namespace Shared {

// Starts from 0, so an empty table gives 0.
int SlotVanticBonusGaugeMaster::MaxChanceRateBorder() {
    int most = 0;
    for (auto& row : GetList())
        most = std::max(most, row->ChanceRateBorder);
    return most;
}

// With borders 0, 10 and 50, a count of 12 gives the row of 10. The result is null while the count
// is below every border.
SlotVanticBonusGaugeMaster::Row SlotVanticBonusGaugeMaster::CurrentChanceRateMaster(int currentCount) {
    Row current;
    // The rows may come in any order, since the highest border reached so far is kept.
    for (const Row& row : GetList())
        if (row->ChanceRateBorder <= currentCount && (!current || row->ChanceRateBorder > current->ChanceRateBorder))
            current = row;
    return current;
}

} // namespace Shared
