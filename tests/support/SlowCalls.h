#pragma once
#include "client/api/RpcException.h"
#include "client/api/filters/IClientFilter.h"

namespace Zav {

/// Lets every call take a while of game time: `ServiceCaller::SetLastFilter(calls)`, before the game enters the server.
class SlowCalls : public IClientFilter {
  public:
    double seconds = 0; ///< half of it on the way to the server, half on the way back

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest>, Next next) override {
        const double way = seconds / 2;
        if (way == 0)
            co_return co_await next();
        co_await RealDelay(way);
        std::optional<RpcResponse> response;
        std::exception_ptr error;
        try {
            response = co_await next();
        } catch (const RpcException&) {
            error = std::current_exception();
        }
        co_await RealDelay(way);
        if (error)
            std::rethrow_exception(error);
        co_return std::move(*response);
    }
};

} // namespace Zav
