#pragma once
#include "client/api/filters/IClientFilter.h"

#include <list>

namespace Zav {

/// Shows the connecting indicator when the player waits for calls longer than a moment, also while they wait for an
/// earlier one. So it comes before the `SequentialFilter`.
class ConnectingDisplayFilter final : public IClientFilter {
  public:
    static constexpr double Delay = 0.5; ///< seconds

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

  private:
    struct Awaited {
        std::shared_ptr<const ApiRequest> request;
        double start;
    };

    Task<> DisplayAsync(CancellationToken token);
    bool IsLate() const;

    std::list<Awaited> _awaited; ///< the calls that the player waits for, the oldest first
};

} // namespace Zav
