#pragma once
#include "client/data/GameText.h"
#include "engine/core/Stream.h"
#include "shared/masters/EventMaster.h"

// For buttons that only work while an event lasts: other clicks tell that it is over, and go no further.

namespace Zav {

/// The whole term of the event.
Stream<Unit> TermFilter(const Stream<Unit>& clicks, EventMaster::Row event, std::function<void()> onInvalid = {},
                        GameText message = DefinedGameTextType::EventEnded);
/// Only while its points count. Without an event every click passes.
Stream<Unit> PointAggregateTermFilter(const Stream<Unit>& clicks, EventMaster::Row event,
                                      std::function<void()> onInvalid = {},
                                      GameText message = DefinedGameTextType::EventEnded);

} // namespace Zav
