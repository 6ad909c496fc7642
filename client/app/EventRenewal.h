#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventMaster.h"

#include <functional>

namespace Zav {

/// Loads the open screen again when the event reaches its next phase, as soon as nothing else is going on. Without an
/// event it does nothing.
void RenewWithEvent(Component& screen, EventMaster::Row event);
/// The same for anything else that goes through phases. If the screen cannot be loaded, the player reads why, and it is
/// tried again after a while.
void RenewWithPhase(Component& screen, std::function<int()> getPhase);
/// Puts this off until the handle or the component ends, for a show that is no popup and waits for taps.
Disposable PostponeRenewal(Component& show);

} // namespace Zav
