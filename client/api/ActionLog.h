#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Reports a player action for the server's statistics. Failures are ignored.
Task<> SendAsync(ActionLogType type, int64_t id);

struct TutorialActionId {
    /// Reports a tutorial step; `property` adds a detail about it.
    static Task<> SendTutorialActionAsync(TutorialActionType actionType, int property = 0);
};

} // namespace Zav
