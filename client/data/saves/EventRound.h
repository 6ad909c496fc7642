#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Tells apart the rounds of an event that returns with the same id: when the present one has begun, in ticks. Records
/// store it beside the id of an event. 0 for an unknown event, and in older records.
inline int64_t GetRoundOf(int eventId) {
    const auto event = EventMaster::GetOrDefault(eventId);
    return event ? event->StartDate.Ticks() : 0;
}

} // namespace Zav
