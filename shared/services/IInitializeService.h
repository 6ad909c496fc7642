#pragma once
#include "shared/player/Login.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The client's first call. It goes to the environment's URL and returns all other addresses.
struct IInitializeService : Interface {
    static constexpr std::string_view Name = "IInitializeService";

    METHOD(InitializeAsync, InitializeResponse(DeviceRequest device))
};

} // namespace Shared
