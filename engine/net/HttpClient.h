#pragma once
#include "engine/core/Task.h"
#include "engine/net/Http.h"

#include <atomic>
#include <memory>
#include <string_view>

namespace engine {

/// Talks to web servers on a thread of its own. Only http and https addresses; redirects are followed.
class HttpClient {
  public:
    /// Gives the answer whatever its status. Raises an `HttpError` with status 0 when none arrived.
    static Task<HttpResponse> Send(HttpRequest request, CancellationToken token = {});

    /// One request and its answer, as the network thread sees it. What it raises there ends the exchange.
    class Exchange {
      public:
        enum class Kind {
            Call,     ///< goes out at once
            Download, ///< waits until not too many others run; may last, but ends when nothing arrives for long
        };

        Exchange(Kind kind, HttpRequest request) : kind(kind), request(std::move(request)) {}
        virtual ~Exchange() = default;

        /// Status and headers are there, and a piece of the body.
        virtual void Receive(std::string_view bytes) = 0;
        /// The last call: without an error, the answer is complete.
        virtual void End(std::exception_ptr error) = 0;

        const Kind kind;
        const HttpRequest request;
        HttpResponse response;
        std::atomic<bool> isCanceled = false;
    };

    static void Start(std::shared_ptr<Exchange> exchange);
    /// It ends soon with `OperationCanceled`, unless it ended already.
    static void Cancel(Exchange& exchange);

    /// Drops every exchange, without an end, and stops the thread. The next use starts it again.
    static void Shutdown();
};

} // namespace engine
