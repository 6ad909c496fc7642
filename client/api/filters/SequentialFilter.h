#pragma once
#include "client/api/filters/IClientFilter.h"

#include <list>

namespace Zav {

/// Sends one call at a time, in the order in which they were made. From the moment when a call is made until it has
/// ended nothing can be pressed, so that no purchase is made twice; quiet calls leave the player alone.
class SequentialFilter final : public IClientFilter {
  public:
    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    /// Cancels those that have not gone out: their screens are about to go.
    void CancelWaiting();

  private:
    using Queue = std::list<CancellationSource>;
    std::shared_ptr<Queue> _queue = std::make_shared<Queue>(); ///< the first is on its way
};

} // namespace Zav
