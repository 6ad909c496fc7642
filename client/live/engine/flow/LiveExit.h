#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

struct LiveStartInfo;

/// The ways out of a live. Nobody who waits for them is there any more when they end.
struct LiveExit {
    /// To where the player came from; home when that is gone, or when its event is over.
    static Task<> GoBackAsync(std::shared_ptr<const LiveStartInfo> startInfo);
    /// Where the player's record is read afresh. Popups that are open go.
    static void ReturnToTitle();
};

} // namespace Zav
