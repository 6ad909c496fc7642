#pragma once
#include "client/Namespace.h"
#include "shared/masters/EventRaveMasters.h"

namespace Zav {

/// Tells the player that another shift has begun since their last visit, once for each shift. Returns whether it did.
Task<bool> TryShowShiftChangeNotifyPopupAsync(EventRaveShiftMaster::Row shiftMaster);

} // namespace Zav
