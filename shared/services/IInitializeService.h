#pragma once
#include "shared/player/Login.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The first call of the program. It goes to the address that the environment names, and gives all other addresses.
struct IInitializeService : Interface {
    static constexpr std::string_view Name = "IInitializeService";

    METHOD(InitializeAsync, InitializeResponse(DeviceRequest device))
};

} // namespace Shared
