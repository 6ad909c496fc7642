/*
 * Finds the rewards of a box: the step selects a table id, and that id selects the reward rows.
 */
#include "shared/masters/BoxGachaMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(BoxGachaMaster)
MASTER(BoxGachaTableMaster)

namespace Shared {

RowOf<CardMaster> BoxGachaMaster::Card() const { return CardMaster::Get(CardId); }

std::vector<BoxGachaTableMaster::Row> BoxGachaMaster::GetBox(int step) const {
    if (TableIds.empty())
        return {};
    // With three tables, step 0 is clamped to index 0 and step 5 to index 2. The empty check must
    // come first, because std::clamp requires an upper bound that is not below the lower one.
    return BoxGachaTableMaster::GetTable(TableIds[size_t(std::clamp(step, 1, int(TableIds.size()))) - 1]);
}

std::vector<BoxGachaTableMaster::Row> BoxGachaTableMaster::GetTable(int tableId) {
    return Where([tableId](const Row& row) { return row->TableId == tableId; }).ToList();
}

bool BoxGachaTableMaster::IsJackpot(int boxGachaId) const {
    auto box = BoxGachaMaster::GetOrDefault(boxGachaId);
    return box && box->JackpotTableId == TableId;
}

} // namespace Shared
