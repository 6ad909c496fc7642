#pragma once
#include "client/api/filters/IClientFilter.h"
#include "shared/protocol/Headers.h"

namespace Zav {

/// Adds the request base to every call, and processes the response base.
class CommonFilter final : public IClientFilter {
  public:
    /// `onResponse` is called before the caller resumes, after the clock was set.
    CommonFilter(Zarodor::Crypto::CryptoManager cipher, std::function<void(const ResponseBase&)> onResponse)
        : _cipher(std::move(cipher)), _onResponse(std::move(onResponse)) {}

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    /// Parses the number in the trailer KEY-bin; empty when there is none.
    static std::optional<int> TryParseInt(const RpcHeaders& trailers, std::string_view key);

  private:
    void TakeIn(const RpcResponse& response);

    Zarodor::Crypto::CryptoManager _cipher;
    std::string _session;
    std::function<void(const ResponseBase&)> _onResponse;
};

} // namespace Zav
