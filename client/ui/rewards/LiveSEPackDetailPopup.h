#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/LiveSEPackMaster.h"

namespace Zav {

/// The details of a pack of live sounds.
struct LiveSEPackDetailPopup {
    static Task<> ShowAsync(LiveSEPackMaster::Row /*pack*/) { NotBuilt("the details of a pack of live sounds"); }
};

} // namespace Zav
