#pragma once
#include "engine/core/Stream.h"
#include "engine/wire/MessagePack.h"
#include "framework/network/RequestException.h"

#include <functional>

namespace Zarodor::Network {

/// The fields common to all requests.
struct CommonRequest {
    uint64_t UserId = 0;
    std::string ApplicationVersion;
    int64_t UnixTime = 0; ///< seconds
    uint32_t OS = 0;

    FIELDS(UserId, ApplicationVersion, UnixTime, OS)
};

/// The fields common to all responses.
struct CommonResponse {
    uint32_t ResourceVersion = 0;
    int64_t UnixTime = 0; ///< seconds

    FIELDS(ResourceVersion, UnixTime)
};

/// Base of all responses, which extend it with `MORE_FIELDS(Response, ...)`.
struct Response {
    CommonResponse Common;
    FIELDS(Common)
};

/// The codes of a `RequestException` besides the HTTP status.
ENUM_OF(uint32_t, ErrorCode, TimeOut, InvalidHash, CommonServerError, Maintenance = 10, RequireAppUpdate,
        RequireResourceUpdate)

/// Thrown instead of an error that a handler has dealt with.
class CompletedException : public Error {
  public:
    explicit CompletedException(RequestException innerException)
        : Error(innerException.what()), _innerException(std::move(innerException)) {}

    const RequestException& InnerException() const { return _innerException; }

  private:
    RequestException _innerException;
};

using ErrorHandler = std::function<void(RequestException error)>;

/// A request to the game's web server, encrypted and signed in both directions:
///
///     struct RankingRequest : Request {
///         int EventId = 0;
///         MORE_FIELDS(Request, EventId)
///
///         Task<RankingResponse> SendAsync() const {
///             return ConnectAsync<RankingRequest, RankingResponse>("ranking");
///         }
///     };
struct Request {
    CommonRequest Common; ///< set when it is sent
    FIELDS(Common)

    /// The common fields of future requests, except the time.
    static CommonRequest& SharedCommon();

    /// Called for each error with that code. A handler that returns a `Task<bool>` decides whether to retry; other
    /// handlers run before it.
    template <class F> static void AddErrorHandler(uint32_t errorCode, F handler) {
        if constexpr (std::is_same_v<std::invoke_result_t<F&, RequestException>, Task<bool>>)
            SetRetryHandler(errorCode, std::move(handler));
        else
            SetHandler(errorCode, std::move(handler));
    }

    /// Whether any request is running: the current value, then each change.
    static Stream<bool> IsConnecting();

  protected:
    /// Sends this request, which is a `TRequest`. Throws a `RequestException`, or a `CompletedException` if a handler
    /// has dealt with it.
    template <class TRequest, class TResponse> Task<TResponse> ConnectAsync(std::string apiName) const {
        return Connect<TResponse>(static_cast<const TRequest&>(*this), std::move(apiName));
    }

  private:
    template <class TResponse, class TRequest> static Task<TResponse> Connect(TRequest request, std::string apiName) {
        TResponse response;
        co_await Exchange(
            std::move(apiName),
            [&](CommonRequest common) {
                request.Common = std::move(common);
                return ToMessagePack(request);
            },
            [&](std::string_view answer) {
                response = FromMessagePack<TResponse>(answer);
                return response.Common;
            });
        co_return response;
    }

    static void SetHandler(uint32_t errorCode, ErrorHandler handler);
    static void SetRetryHandler(uint32_t errorCode, RetryConfirmErrorHandler handler);
    static Task<> Exchange(std::string apiName, std::function<std::string(CommonRequest)> write,
                           std::function<CommonResponse(std::string_view)> read);
};

} // namespace Zarodor::Network
