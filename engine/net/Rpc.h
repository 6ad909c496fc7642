#pragma once
#include "engine/core/Error.h"

#include <string>
#include <utility>
#include <vector>

namespace engine {

/// Names are lower case. Values are printable ASCII, or arbitrary bytes if the name ends in "-bin".
using RpcHeaders = std::vector<std::pair<std::string, std::string>>;

/// The first header of that name, or null.
const std::string* FindHeader(const RpcHeaders& headers, std::string_view name);

struct RpcRequest {
    /// "IMusicService/GetAsync"
    std::string path;
    RpcHeaders headers;
    std::string body;
};

/// How a call or a stream ended.
struct RpcResponse {
    enum Code {
        Ok = 0,
        Canceled = 1,
        InvalidArgument = 3,
        DeadlineExceeded = 4,
        ResourceExhausted = 8, ///< the message is too large
        Unimplemented = 12,
        Internal = 13,
        Unavailable = 14,
        Unauthenticated = 16,
        LastOfTransport = 16, ///< higher codes are defined by the application
    };

    std::string body;
    int code = Ok;
    std::string detail;
    RpcHeaders headers, trailers;
};

/// Thrown by a call that did not end with `Ok`.
class RpcError : public Error {
  public:
    RpcError(const std::string& path, RpcResponse response);

    int Code() const { return _response.code; }
    const std::string& Detail() const { return _response.detail; }
    const RpcResponse& Response() const { return _response; }

  private:
    RpcResponse _response;
};

} // namespace engine
