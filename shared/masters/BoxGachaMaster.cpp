#include "shared/masters/BoxGachaMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(BoxGachaMaster)
MASTER(BoxGachaTableMaster)

namespace Shared {

RowOf<CardMaster> BoxGachaMaster::Card() const { return CardMaster::Get(CardId); }

bool BoxGachaTableMaster::IsJackpot(int boxGachaId) const {
    auto box = BoxGachaMaster::GetOrDefault(boxGachaId);
    return box && box->JackpotTableId == TableId;
}

} // namespace Shared
