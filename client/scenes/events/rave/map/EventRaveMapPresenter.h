#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The harbour with the clubs, one of which the player plays for.
struct EventRaveMapPresenter {
    static Task<> LoadAsync(EventMaster::Row /*master*/) { NotBuilt("the map of a rave"); }
};

} // namespace Zav
