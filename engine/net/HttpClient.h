#pragma once
#include "engine/core/Task.h"
#include "engine/net/Http.h"

#include <atomic>
#include <memory>
#include <string_view>

namespace engine {

/// An HTTP client with its own thread. It accepts only http and https URLs, and follows redirects.
class HttpClient {
  public:
    /// Returns the response whatever its status. Throws an `HttpError` with status 0 when none arrived.
    static Task<HttpResponse> Send(HttpRequest request, CancellationToken token = {});

    /// One request and its response, as seen by the network thread. An exception there ends the exchange.
    class Exchange {
      public:
        enum class Kind {
            Call,     ///< sent immediately
            Download, ///< queued while too many others run; has no time limit, but fails when stalled
        };

        Exchange(Kind kind, HttpRequest request) : kind(kind), request(std::move(request)) {}
        virtual ~Exchange() = default;

        /// Called with each chunk of the body, once status and headers are known.
        virtual void Receive(std::string_view bytes) = 0;
        /// The last call. Without an error, the response is complete.
        virtual void End(std::exception_ptr error) = 0;

        const Kind kind;
        const HttpRequest request;
        HttpResponse response;
        std::atomic<bool> isCanceled = false;
    };

    static void Start(std::shared_ptr<Exchange> exchange);
    /// The exchange ends soon with `OperationCanceled`, unless it has already ended.
    static void Cancel(Exchange& exchange);

    /// Drops every exchange without calling `End`, and stops the thread. The next use restarts it.
    static void Shutdown();
};

} // namespace engine
