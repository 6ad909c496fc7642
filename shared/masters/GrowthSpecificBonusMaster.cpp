/*
 * Applies MASTER to the table of event bonuses and resolves the event here, where EventMaster is a
 * complete type.
 */
#include "shared/masters/GrowthSpecificBonusMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/EventMaster.h"

using namespace Shared;

MASTER(GrowthSpecificBonusMaster)

namespace Shared {

RowOf<EventMaster> GrowthSpecificBonusMaster::Event() const { return EventMaster::Get(EventId); }

} // namespace Shared
