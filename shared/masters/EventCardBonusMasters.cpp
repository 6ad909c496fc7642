/*
 * Finds a card's stack bonus by turning the event id into the event's type, which is part of the
 * table's key.
 */
#include "shared/masters/EventCardBonusMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"

using namespace Shared;

MASTER(EventCardStackBonusMaster)
MASTER(EventCardBonusMaster)

namespace Shared {

// The stack count must match a row exactly; no lower count is tried.
EventCardStackBonusMaster::Row EventCardStackBonusMaster::Find(int eventId, const CardMaster& card, int stackCount) {
    auto event = EventMaster::GetOrDefault(eventId);
    return event ? GetOrDefault({event->Type, card.RarityId, stackCount}) : nullptr;
}

} // namespace Shared
