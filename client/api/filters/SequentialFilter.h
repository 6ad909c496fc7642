#pragma once
#include "client/api/filters/IClientFilter.h"

#include <list>

namespace Zav {

/// Sends calls one at a time, in order. Input is blocked from the moment a call is made until it ends, so that no
/// purchase happens twice; quiet calls do not block. A call that waits behind one about which the player is being asked
/// blocks only after the answer.
class SequentialFilter final : public IClientFilter {
  public:
    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    /// Cancels the queued calls, whose screens are about to close.
    void CancelWaiting();

  private:
    struct Waiting {
        std::shared_ptr<const ApiRequest> request;
        Completion<> turn;
    };
    using Queue = std::list<Waiting>;
    std::shared_ptr<Queue> _queue = std::make_shared<Queue>(); ///< the first is in flight
};

} // namespace Zav
