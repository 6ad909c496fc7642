#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Tells the server what the player does, for its statistics. A failure is nobody's business.
Task<> SendAsync(ActionLogType type, int64_t id);

struct TutorialActionId {
    /// A step of the tutorial, with a number that says more about it.
    static Task<> SendTutorialActionAsync(TutorialActionType actionType, int property = 0);
};

} // namespace Zav
