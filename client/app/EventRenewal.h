#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Loads the open screen again when the event reaches its next phase, as soon as nothing else is going on. Without an
/// event it does nothing.
void RenewWithEvent(Component& screen, EventMaster::Row event);

} // namespace Zav
