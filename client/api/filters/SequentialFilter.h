#pragma once
#include "client/api/filters/IClientFilter.h"

#include <list>

namespace Zav {

/// Sends calls one at a time, in order. Input is blocked from the moment a call is made until it ends, so that no
/// purchase happens twice; quiet calls do not block.
class SequentialFilter final : public IClientFilter {
  public:
    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    /// Cancels the queued calls, whose screens are about to close.
    void CancelWaiting();

  private:
    using Queue = std::list<Completion<>>;
    std::shared_ptr<Queue> _queue = std::make_shared<Queue>(); ///< the turn of each call; the first is in flight
};

} // namespace Zav
