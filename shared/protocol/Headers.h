#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/crypto/CryptoManager.h"
#include "shared/player/Enums.h"

// The wire format of a call to the game server. Its path is "IMusicService/PurchaseMusicAsync". Request body, response
// body and "-bin" headers are encrypted MessagePack. A refused call ends with an `ApiStatusCode` as its status and a
// readable text as its detail.

namespace Shared {

/// The header that carries a `RequestBase` with every call and a `ResponseBase` with every response.
constexpr const char* BaseHeader = "base-bin";
/// The idempotency token of calls that change state: random bytes in Base64, unchanged on a retry. The server executes
/// a call once and replays the first response.
constexpr const char* RequestTokenHeader = "request-token";
constexpr size_t RequestTokenBytes = 12;

/// The cipher for calls and responses, with this deployment's key. Create it on the main thread; it is then
/// thread-safe.
Zarodor::Crypto::CryptoManager MakeCallCipher();

/// The caller's context, sent with every call.
struct RequestBase {
    std::string Session; ///< from the latest response; empty before login
    std::string ClientVersion;

    FIELDS(Session, ClientVersion)
};

/// The state that any response may carry.
struct ResponseBase {
    DateTime ServerTime;                                            ///< UTC
    std::string Session;                                            ///< empty when it stays the same
    OrderedMap<int, int> Stocks;                                    ///< new amounts of those that changed
    std::optional<OrderedMap<NotificationType, int>> Notifications; ///< the notification counts; empty when unchanged
    uint32_t ResourceRevision = 0;                                  ///< 0 when the server provides no content
    uint32_t ForceCacheClearRevision = 0;                           ///< a device with older files must clear its cache
    std::string ResourceHash;                                       ///< this revision's folder below the download URL

    FIELDS(ServerTime, Session, Stocks, Notifications, ResourceRevision, ForceCacheClearRevision, ResourceHash)
};

} // namespace Shared
