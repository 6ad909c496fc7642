#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// Explains a part of the rave on the player's first visit. Completes when the popup has closed, or at once.
Task<> ShowRaveTipsOnceAsync(EventMaster::Row event, SceneGroupTipsCategory category);

} // namespace Zav
