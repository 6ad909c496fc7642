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

/// Where everything is. The order was chosen here.
struct InitializeResponse {
    std::string MainServerUrl;   ///< of the game server
    std::string ResourceBaseUrl; ///< of what the game downloads
    bool IsAppleReview = false;  ///< the store is looking at the program
    std::string AppStoreUrl;     ///< the page of the game

    FIELDS(MainServerUrl, ResourceBaseUrl, IsAppleReview, AppStoreUrl)
};

struct LoginResponse {
    std::string UserToken;
    std::string PlayerId;
    std::string DownloadFileFilter; ///< prefixes of paths, separated by commas

    FIELDS(UserToken, PlayerId, DownloadFileFilter)
};

} // namespace Shared
