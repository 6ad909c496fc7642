/*
 * Looks up the rarity and attribute rows of a limit break item. Both use Get, not GetOrDefault, so
 * the ids are expected to exist.
 */
#include "shared/masters/CardItemMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/RarityMaster.h"

using namespace Shared;

MASTER(LimitBreakItemMaster)
MASTER(CardStackItemMaster)

namespace Shared {

RowOf<RarityMaster> LimitBreakItemMaster::Rarity() const { return RarityMaster::Get(RarityId); }
RowOf<AttributeMaster> LimitBreakItemMaster::Attribute() const { return AttributeMaster::Get(AttributeId); }

} // namespace Shared
