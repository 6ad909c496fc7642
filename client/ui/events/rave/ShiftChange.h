#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventRaveMasters.h"

namespace Zav {

/// Tells the player that another shift has begun since their last visit, once for each shift. Returns whether it did.
Task<bool> TryShowShiftChangeNotifyPopupAsync(EventRaveShiftMaster::Row shiftMaster);
/// Loads the open screen again when the next shift begins, as soon as nothing else is going on.
void RenewWithShift(Component& screen);

} // namespace Zav
