#pragma once
#include "client/api/filters/IClientFilter.h"
#include "engine/net/RpcChannel.h"
#include "framework/crypto/CryptoManager.h"

namespace Zav {

/// Sends service calls through the filters and over a channel, with encrypted bodies.
class ServiceCaller final : public Caller {
  public:
    /// The first filter is the outermost.
    using Filters = std::vector<std::shared_ptr<IClientFilter>>;

    ServiceCaller(std::shared_ptr<RpcChannel> channel, Zarodor::Crypto::CryptoManager cipher, Filters filters);

    /// For tests: becomes the last filter of every caller that is created from now on. It sees each call that is sent,
    /// and can let it fail.
    static void SetLastFilter(std::shared_ptr<IClientFilter> filter);

    Task<> CallAsync(MethodInfo method, std::string arguments,
                     std::function<void(std::string_view answer)> read) override;
    /// Returns the whole response, for callers that also need its status and trailers.
    Task<RpcResponse> SendAsync(MethodInfo method, std::string arguments,
                                std::function<void(std::string_view answer)> read);

  private:
    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, size_t filter);
    Task<RpcResponse> TransportAsync(std::shared_ptr<ApiRequest> request);

    std::shared_ptr<RpcChannel> _channel;
    Zarodor::Crypto::CryptoManager _cipher;
    Filters _filters;
};

} // namespace Zav
