#pragma once
#include "client/data/Term.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The raid that the starters of its screens open. Throws when there is none.
inline EventMaster::Row GetRunningRaid() {
    const auto event =
        EventMaster::FirstOrDefault([](auto& row) { return row->Type == EventType::Raid && IsValidTerm(*row); });
    if (!event)
        throw Error("no raid event is running");
    return event;
}

} // namespace Zav
