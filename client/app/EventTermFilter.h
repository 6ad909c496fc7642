#pragma once
#include "client/data/GameText.h"
#include "engine/core/Stream.h"
#include "shared/masters/EventMaster.h"

// Filters for buttons that only work during an event: other clicks show that it has ended and are dropped.

namespace Zav {

/// Lets clicks pass during the whole event.
Stream<Unit> TermFilter(const Stream<Unit>& clicks, EventMaster::Row event, std::function<void()> onInvalid = {},
                        GameText message = DefinedGameTextType::EventEnded);
/// Lets clicks pass while the event's points count. Without an event every click passes.
Stream<Unit> PointAggregateTermFilter(const Stream<Unit>& clicks, EventMaster::Row event,
                                      std::function<void()> onInvalid = {},
                                      GameText message = DefinedGameTextType::EventEnded);

} // namespace Zav
