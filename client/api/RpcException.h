#pragma once
#include "client/Namespace.h"
#include "engine/net/Rpc.h"
#include "shared/player/Enums.h"

namespace Zav {

/// A failed call to the game server. Its message names the method and status, but nothing that was sent.
class RpcException : public Error {
  public:
    RpcException(const std::string& path, RpcResponse response);
    /// For failures that did not come from a call.
    explicit RpcException(int statusCode, std::string detail = {});

    /// Up to `RpcResponse::LastOfTransport` the transport failed; above it, the game refused with an `ApiStatusCode`.
    int StatusCode() const { return _response.code; }
    bool Is(ApiStatusCode code) const { return _response.code == int(code); }
    /// The server's detail text. It may contain request data, so never log it.
    const std::string& Detail() const { return _response.detail; }
    const RpcResponse& Response() const { return _response; }

  private:
    RpcResponse _response;
};

} // namespace Zav
