#pragma once
#include "shared/outgame/Information.h"

namespace Shared {

struct DeviceRequest {
    std::string OSVersionString;
    std::string DeviceModel;
    std::string DeviceId;

    FIELDS(OSVersionString, DeviceModel, DeviceId)
};

/// Where the game is, for a program that has just started.
struct InitializeResponse {
    std::string MainServerUrl;
    std::string ResourceUrl;               ///< the downloads lie below it
    std::optional<GenericPopupData> Popup; ///< to be shown before anything else
    bool IsAppleReview = false;
    std::string AppStoreUrl;

    // Chosen here.
    FIELDS(MainServerUrl, ResourceUrl, Popup, IsAppleReview, AppStoreUrl)
};

struct LoginResponse {
    std::string UserToken;
    std::string PlayerId;
    std::string DownloadFileFilter; ///< prefixes of paths, separated by commas

    FIELDS(UserToken, PlayerId, DownloadFileFilter)
};

} // namespace Shared
