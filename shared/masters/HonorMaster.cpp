/*
 * Applies MASTER to the title and stamp tables, and gathers the items of a stamp card.
 */
#include "shared/masters/HonorMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(HonorMaster)
MASTER(StampMaster)
MASTER(StampCardMaster)
MASTER(StampCardItemMaster)

namespace Shared {

std::vector<RowOf<StampCardItemMaster>> StampCardMaster::GetItems() const {
    auto items = StampCardItemMaster::Where([this](auto& item) { return item->StampCardId == Id; }).ToList();
    // Makes the result follow Sequence, whatever the order of the rows in the table.
    std::ranges::stable_sort(items, {}, [](auto& item) { return item->Sequence; });
    return items;
}

} // namespace Shared
