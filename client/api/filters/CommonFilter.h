#pragma once
#include "client/api/filters/IClientFilter.h"
#include "shared/protocol/Headers.h"

namespace Zav {

/// Sends along what the server must know of every call, and takes in what every answer brings.
class CommonFilter final : public IClientFilter {
  public:
    /// `onResponse` hears what an answer brought, before its caller goes on. The clock is set already.
    CommonFilter(Zarodor::Crypto::CryptoManager cipher, std::function<void(const ResponseBase&)> onResponse)
        : _cipher(std::move(cipher)), _onResponse(std::move(onResponse)) {}

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    /// A number that came with an answer under the name KEY-bin. None when there is none.
    static std::optional<int> TryParseInt(const RpcHeaders& trailers, std::string_view key);

  private:
    void TakeIn(const RpcResponse& response);

    Zarodor::Crypto::CryptoManager _cipher;
    std::string _session;
    std::function<void(const ResponseBase&)> _onResponse;
};

} // namespace Zav
