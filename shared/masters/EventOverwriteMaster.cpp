/*
 * Picks the override of an event's name or picture that applies at a given moment.
 */
#include "shared/masters/EventOverwriteMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/Term.h"

using namespace Shared;

MASTER(EventOverwriteMaster)
MASTER(EventGroupMaster)

namespace Shared {

// If several overrides of one type overlap, the first in table order wins, unlike the event
// lookups, which take the last.
EventOverwriteMaster::Row EventOverwriteMaster::GetOverwriteMasterOrDefault(int eventId, EventOverwriteType type,
                                                                            DateTime now) {
    return FirstOrDefault(
        [=](auto& row) { return row->EventId == eventId && row->Type == type && IsValidTerm(*row, now); });
}

} // namespace Shared
