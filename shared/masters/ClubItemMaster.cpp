/*
 * Applies MASTER to equipment and its categories, and finds an item's level rows through DetailId.
 */
#include "shared/masters/ClubItemMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(ClubItemMaster)
MASTER(ClubItemCategoryMaster)

namespace Shared {

ClubItemDetailMaster::Row ClubItemMaster::GetDetail(int level) const {
    return ClubItemDetailMaster::GetOrDefault({DetailId, level});
}

// Scans the whole detail list, so row order doesn't matter; no match gives 0.
int ClubItemMaster::MaxLevel() const {
    int highest = 0;
    for (auto& detail : ClubItemDetailMaster::GetList())
        if (detail->DetailId == DetailId)
            highest = std::max(highest, detail->Level);
    return highest;
}

} // namespace Shared
