#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/crypto/CryptoManager.h"
#include "shared/player/Enums.h"

// What a call to the game server looks like on the wire. Its path is "IMusicService/PurchaseMusicAsync". The body, the
// answer's body and what lies under a header that ends in "-bin" is MessagePack, enciphered whole. A call that the game
// refuses ends with an `ApiStatusCode` as its status and a text for people as its detail.

namespace Shared {

/// Under this header travel a `RequestBase` with every call and a `ResponseBase` with every answer.
constexpr const char* BaseHeader = "base-bin";
/// With calls that change something: random bytes in Base64, the same when the call is repeated. The server carries out
/// a call once, and answers a repetition with the first answer.
constexpr const char* RequestTokenHeader = "request-token";
constexpr size_t RequestTokenBytes = 12;

/// The cipher of calls and answers, with the key of this deployment. Made on the main thread, it serves all threads.
Zarodor::Crypto::CryptoManager MakeCallCipher();

/// What the server must know of the caller.
struct RequestBase {
    std::string Session; ///< from the latest answer; empty before the login
    std::string ClientVersion;

    FIELDS(Session, ClientVersion)
};

/// What any answer may bring along.
struct ResponseBase {
    DateTime ServerTime;                                            ///< UTC
    std::string Session;                                            ///< empty when it stays the same
    OrderedMap<int, int> Stocks;                                    ///< new amounts of those that changed
    std::optional<OrderedMap<NotificationType, int>> Notifications; ///< what waits for the player; none: no news
    uint32_t ResourceRevision = 0;                                  ///< 0 when the server hands out no content
    uint32_t ForceCacheClearRevision = 0;                           ///< a device whose files are older must begin anew
    std::string ResourceHash; ///< the folder of this revision below the address of downloads

    FIELDS(ServerTime, Session, Stocks, Notifications, ResourceRevision, ForceCacheClearRevision, ResourceHash)
};

} // namespace Shared
