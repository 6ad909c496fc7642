#pragma once
#include "engine/core/Fields.h"
#include "shared/Namespace.h"

namespace Shared {

struct DeviceRequest {
    std::string OSVersionString;
    std::string DeviceModel;
    std::string DeviceId;

    FIELDS(OSVersionString, DeviceModel, DeviceId)
};

struct LoginResponse {
    std::string UserToken;
    std::string PlayerId;
    std::string DownloadFileFilter; ///< prefixes of paths, separated by commas

    FIELDS(UserToken, PlayerId, DownloadFileFilter)
};

} // namespace Shared
