#pragma once
#include "client/Namespace.h"
#include "engine/net/Rpc.h"
#include "shared/protocol/Method.h"

namespace Zav {

/// A call on its way to the server.
struct ApiRequest {
    MethodInfo Method;
    std::string Arguments; ///< packed
    RpcHeaders Headers;
    std::function<void(std::string_view answer)> ReadAnswer;
    bool IsPlayerAsked = false; ///< a popup about the call is open
};

/// Does something around every call.
class IClientFilter : public Retained {
  public:
    /// The rest of the way: the filters behind this one, and the server. It may be gone more than once.
    using Next = std::function<Task<RpcResponse>()>;

    /// Never waits for a screen to load: the screen may need a call of its own, and that waits for the end of this one.
    virtual Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) = 0;
};

} // namespace Zav
