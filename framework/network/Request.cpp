/*
 * Sends a request to the game server and sees it through to an answer or an error. Exchange
 * serializes through its write callback, signs the plain bytes, encrypts and posts them; the
 * answer is decrypted, checked against its hash and handed to the read callback. A
 * RequestException raised on the way is matched by its code to the registered handlers, and only a
 * retry handler that agrees starts another round. Handlers, common fields and the count of running
 * requests are shared across the application.
 */
#include "framework/network/Request.h"

#include "engine/app/ScopedState.h"
#include "engine/core/Base64.h"
#include "engine/net/HttpClient.h"
#include "framework/Config.h"
#include "framework/UnixTime.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/crypto/Hmac.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zarodor::Network {

using Extensions::GetOrDefault;

namespace {

PerApplication<ReactiveProperty<int>> connectingCount; ///< the requests that are waiting for a response
PerApplication<CommonRequest> commonCache;
PerApplication<std::map<uint32_t, ErrorHandler>> errorHandlers;
PerApplication<std::map<uint32_t, RetryConfirmErrorHandler>> retryConfirmErrorHandlers;

/// The body of a response with status 400.
struct ServerError {
    uint32_t Code = 0;
    std::string Message;
    FIELDS(Code, Message)
};

/// The keys that encrypt and sign a request.
struct Secrets {
    // Has to stay the first member: the other two are initialized after it, in the order of
    // declaration, and read their keys from it.
    Config config = Zarodor::Config::Instance().Network;
    Crypto::CryptoManager crypto =
        Crypto::CryptoManager::FromText(config.CryptoKey, Zarodor::Config::Instance().DefaultCryptoOption, "requests");
    std::string hmacKey = FromBase64(config.HmacKey).value_or("");

    Secrets() {
        if (hmacKey.empty())
            throw Error("the key for the hashes of requests is not set, or is not Base64");
    }
    std::string GetHash(std::string_view bytes) const { return ToBase64(Crypto::HmacSha256(hmacKey, bytes)); }
};

// Reports a missing response as status 0 with the error text as the body, so that CheckResponse
// can treat it like any other failed status.
Task<HttpResponse> SendAsync(HttpRequest request) {
    connectingCount->SetValue(connectingCount->Value() + 1);
    const Disposing end = Disposable([] { connectingCount->SetValue(connectingCount->Value() - 1); });
    try {
        co_return co_await HttpClient::Send(std::move(request));
    } catch (const HttpError& noResponse) {
        co_return {.status = 0, .body = noResponse.what()};
    }
}

/// Returns the decrypted body of a valid response.
std::string CheckResponse(const HttpResponse& response, const Secrets& secrets) {
    // Other statuses become the code as they are, with the body, not decrypted, as the message:
    // 503 gives code 503.
    if (response.status != 200 && response.status != 400)
        throw RequestException(uint32_t(response.status), response.body);
    std::string plain = secrets.crypto.Decrypt(response.body);
    // The hash covers the plain text, so decryption comes first. Answers with status 400 are
    // checked too, before the error code in their body is used.
    if (secrets.GetHash(plain) != response.Header(secrets.config.HmacName))
        throw RequestException(uint32_t(ErrorCode::InvalidHash), ToText(ErrorCode::InvalidHash));
    if (response.status == 200)
        return plain;
    auto error = FromMessagePack<ServerError>(plain);
    throw RequestException(error.Code, error.Message);
}

} // namespace

CommonRequest& Request::SharedCommon() { return *commonCache; }

void Request::SetHandler(uint32_t errorCode, ErrorHandler handler) {
    errorHandlers->insert_or_assign(errorCode, std::move(handler));
}
void Request::SetRetryHandler(uint32_t errorCode, RetryConfirmErrorHandler handler) {
    retryConfirmErrorHandlers->insert_or_assign(errorCode, std::move(handler));
}

// Derived from a count, not a flag: with two requests running, the end of one leaves 1 and the
// result stays true.
Stream<bool> Request::IsConnecting() {
    return connectingCount->Select([](int count) { return count > 0; });
}

Task<> Request::Exchange(std::string apiName, std::function<std::string(CommonRequest)> write,
                         std::function<CommonResponse(std::string_view)> read) {
    const Secrets secrets;
    for (;;) {
        std::optional<RequestException> error;
        try {
            // Set on each round, so a retry carries its own time, and its body is written and
            // signed again to match.
            SharedCommon().UnixTime = UnixTime::Now();
            const std::string body = write(SharedCommon());
            const HttpResponse response =
                co_await SendAsync({.url = secrets.config.BaseURL + apiName,
                                    .method = "POST",
                                    .headers = {{secrets.config.HmacName, secrets.GetHash(body)}},
                                    .body = secrets.crypto.Encrypt(body),
                                    .timeout = double(secrets.config.Timeout)});
            const CommonResponse common = read(CheckResponse(response, secrets));
            UnixTime::SetNow(common.UnixTime);
            // Still inside the try: a RequestException from this step also goes to the handlers,
            // and a retry then posts the whole request again.
            co_await AssetManagement::RevisionManager::Instance().UpdateServerRevisionAsync(common.ResourceVersion);
            co_return;
        } catch (const RequestException& raised) {
            // Copied out because a catch block may not contain co_await, which the retry handler
            // needs.
            error = raised;
        }
        // The handlers are copied, because they may replace themselves.
        if (const auto handler = GetOrDefault(*errorHandlers, error->Code())) {
            handler(*error);
            throw CompletedException(*error);
        }
        const auto asksForRetry = GetOrDefault(*retryConfirmErrorHandlers, error->Code());
        if (!asksForRetry)
            throw *error;
        if (!co_await asksForRetry(*error))
            throw CompletedException(*error);
    }
}

} // namespace Zarodor::Network
