#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Reports a player action for the server's statistics. Failures are ignored.
Task<> SendAsync(ActionLogType type, int64_t id);

struct TutorialActionId {
    /// A step of the tutorial, with a number that says more about it.
    static Task<> SendTutorialActionAsync(TutorialActionType actionType, int property = 0);
};

} // namespace Zav
