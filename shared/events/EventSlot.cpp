/*
 * Picks a slot event's bonus time row: the last one in table order whose `ExtendCount` the given
 * count has reached.
 */
#include "shared/events/EventSlot.h"

#include "shared/masters/SlotBonusTimeMaster.h"

namespace Shared {

SlotBonusTimeMaster::Row EventSlot::GetSlotBonusTimeMaster(int eventId, int extendCount) {
    SlotBonusTimeMaster::Row last;
    for (auto& step : SlotBonusTimeMaster::GetList())
        if (step->EventId == eventId && step->ExtendCount <= extendCount)
            last = step;
    return last;
}

} // namespace Shared
