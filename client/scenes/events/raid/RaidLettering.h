#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "engine/ui/Image.h"
#include "shared/masters/RaidRewardMasters.h"

namespace Zav {

/// Shows the pictures that an event has for its buttons, over their usual lettering. The images are hidden before.
Task<> OverwriteLetteringAsync(int eventId, std::vector<std::pair<Ptr<Image>, RaidResourceType>> images);

} // namespace Zav
