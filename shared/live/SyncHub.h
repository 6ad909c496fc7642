#pragma once
#include "shared/protocol/Method.h"

// The hub in which players wait for each other.

namespace Shared {

struct ISyncHub : Interface {
    static constexpr std::string_view Name = "ISyncHub";

    METHOD(JoinAsync, void(std::string groupName, int participantCount))
};

struct ISyncHubReceiver : Interface {
    static constexpr std::string_view Name = "ISyncHubReceiver";

    /// All participants are there.
    METHOD(OnSynchronized, void())
};

} // namespace Shared
