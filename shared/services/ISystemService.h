#pragma once
#include "shared/player/Enums.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ISystemService : Interface {
    static constexpr std::string_view Name = "ISystemService";

    /// Does nothing but return the response base.
    METHOD(PingAsync, void())
    /// The URL that the server stores under a name.
    METHOD(GetRedirectUrlAsync, std::string(std::string key))
    QUIET_COMMAND(SendActionLogAsync, void(ActionLogType type, int64_t id))
};

} // namespace Shared
