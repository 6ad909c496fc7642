#pragma once
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventService : Interface {
    static constexpr std::string_view Name = "IEventService";

    COMMAND(GetFreeRewardAsync, Inventory(int eventId))
};

} // namespace Shared
