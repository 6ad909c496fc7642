#pragma once
#include "engine/core/Stream.h"
#include "engine/wire/MessagePack.h"
#include "framework/network/RequestException.h"

#include <functional>

namespace Zarodor::Network {

/// What every request tells.
struct CommonRequest {
    uint64_t UserId = 0;
    std::string ApplicationVersion;
    int64_t UnixTime = 0; ///< seconds
    uint32_t OS = 0;

    FIELDS(UserId, ApplicationVersion, UnixTime, OS)
};

/// What every answer tells.
struct CommonResponse {
    uint32_t ResourceVersion = 0;
    int64_t UnixTime = 0; ///< seconds

    FIELDS(ResourceVersion, UnixTime)
};

/// Base of all answers, which go on with `MORE_FIELDS(Response, ...)`.
struct Response {
    CommonResponse Common;
    FIELDS(Common)
};

/// The codes of a `RequestException` besides the HTTP status.
ENUM_OF(uint32_t, ErrorCode, TimeOut, InvalidHash, CommonServerError, Maintenance = 10, RequireAppUpdate,
        RequireResourceUpdate)

/// Raised in place of an error that a handler has dealt with.
class CompletedException : public Error {
  public:
    explicit CompletedException(RequestException innerException)
        : Error(innerException.what()), _innerException(std::move(innerException)) {}

    const RequestException& InnerException() const { return _innerException; }

  private:
    RequestException _innerException;
};

using ErrorHandler = std::function<void(RequestException error)>;

/// A request to the web server of the game, enciphered and signed in both directions:
///
///     struct RankingRequest : Request {
///         int EventId = 0;
///         MORE_FIELDS(Request, EventId)
///
///         Task<RankingResponse> ConnectAsync() const { return Connect<RankingResponse>(*this, "ranking"); }
///     };
struct Request {
    CommonRequest Common; ///< set when it is sent
    FIELDS(Common)

    /// What all requests tell from now on, apart from the time.
    static CommonRequest& SharedCommon();

    /// Called with each error of that code. A handler that gives a `Task<bool>` decides whether to try again; another
    /// one goes before it.
    template <class F> static void AddErrorHandler(uint32_t errorCode, F handler) {
        if constexpr (std::is_same_v<std::invoke_result_t<F&, RequestException>, Task<bool>>)
            SetRetryHandler(errorCode, std::move(handler));
        else
            SetHandler(errorCode, std::move(handler));
    }

    /// Whether any request is on its way: now, and after each beginning and end.
    static Stream<bool> IsConnecting();

  protected:
    /// Raises a `RequestException`, or a `CompletedException` where a handler has dealt with it.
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

  private:
    static void SetHandler(uint32_t errorCode, ErrorHandler handler);
    static void SetRetryHandler(uint32_t errorCode, RetryConfirmErrorHandler handler);
    static Task<> Exchange(std::string apiName, std::function<std::string(CommonRequest)> write,
                           std::function<CommonResponse(std::string_view)> read);
};

} // namespace Zarodor::Network
