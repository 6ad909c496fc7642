#pragma once
#include "client/Namespace.h"
#include "engine/net/Rpc.h"
#include "shared/protocol/Method.h"

namespace Zav {

/// A call on its way to the server.
struct ApiRequest {
    MethodInfo Method;
    std::string Arguments; ///< serialized
    RpcHeaders Headers;
    std::function<void(std::string_view answer)> ReadAnswer;
    bool IsPlayerAsked = false; ///< a popup about this call is open
};

/// Middleware around every call.
class IClientFilter : public Retained {
  public:
    /// The remaining filters and the server. It may be called more than once.
    using Next = std::function<Task<RpcResponse>()>;

    /// Must never await a screen load: the screen may make its own call, which would wait for this one.
    virtual Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) = 0;
};

} // namespace Zav
