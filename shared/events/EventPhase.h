#pragma once
#include "shared/masters/EventMaster.h"

namespace Shared {

ENUM(EventPhase, Announced, Open, Counting, Results, Over)

EventPhase GetPhase(const EventMaster& event, DateTime now);

/// The aggregation of an event's points: their sum or, in a growth event, the best score. Null when it has none.
RowOf<EventAggregationBaseMaster> GetMainAggregation(const EventMaster& event);

} // namespace Shared
