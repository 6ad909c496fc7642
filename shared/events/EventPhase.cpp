/*
 * Places a moment in an event's course and picks the aggregation that ranks its points.
 */
#include "shared/events/EventPhase.h"

#include "shared/masters/EventAggregationBaseMaster.h"

namespace Shared {

EventPhase GetPhase(const EventMaster& event, DateTime now) {
    // The first matching term decides, so where terms overlap the earlier phase wins. A moment
    // after the start that no term covers counts as `Over`.
    if (now < event.StartDate)
        return EventPhase::Announced;
    if (event.IsOpeningTerm(now))
        return EventPhase::Open;
    if (event.IsCountingTerm(now))
        return EventPhase::Counting;
    return event.IsResultTerm(now) ? EventPhase::Results : EventPhase::Over;
}

RowOf<EventAggregationBaseMaster> GetMainAggregation(const EventMaster& event) {
    return event.GetAggregationOrDefault(event.Type == EventType::Growth ? EventAggregationType::Highscore
                                                                         : EventAggregationType::MainAddPoint);
}

} // namespace Shared
