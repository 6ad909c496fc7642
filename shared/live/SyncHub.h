#pragma once
#include "shared/protocol/Method.h"

// Where players wait for each other. The names were chosen here.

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
