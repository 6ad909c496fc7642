#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Opens the screens of a rave event.
struct EventRaveButtons {
    static Task<> LoadRecordingSceneAsync(EventMaster::Row /*event*/) { NotBuilt("the recording live of a rave"); }
};

} // namespace Zav
