#pragma once
#include "shared/outgame/Information.h"

namespace Shared {

struct DeviceRequest {
    std::string OSVersionString;
    std::string DeviceModel;
    std::string DeviceId;

    FIELDS(OSVersionString, DeviceModel, DeviceId)
};

/// The server addresses for a client that has just started.
struct InitializeResponse {
    std::string MainServerUrl;
    std::string ResourceUrl;               ///< the base URL of the downloads
    std::optional<GenericPopupData> Popup; ///< to be shown before anything else
    bool IsAppleReview = false;
    std::string AppStoreUrl;
    std::string ServerId; ///< the same at every address; empty if the server has none

    // The protocol does not prescribe the field order.
    FIELDS(MainServerUrl, ResourceUrl, Popup, IsAppleReview, AppStoreUrl, ServerId)
};

struct LoginResponse {
    std::string UserToken;
    std::string PlayerId;
    std::string DownloadFileFilter; ///< prefixes of paths, separated by commas

    FIELDS(UserToken, PlayerId, DownloadFileFilter)
};

} // namespace Shared
