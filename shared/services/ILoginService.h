#pragma once
#include "shared/player/Login.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// The push token is empty while the device has none.
struct ILoginService : Interface {
    static constexpr std::string_view Name = "ILoginService";

    COMMAND(LoginAsync, LoginResponse(DeviceRequest device, std::string token, std::string pushToken))
    COMMAND(CreateUserAndLoginAsync, LoginResponse(DeviceRequest device, std::string pushToken))
    COMMAND(DeleteUserAsync, void(std::string token))
};

} // namespace Shared
