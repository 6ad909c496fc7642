#pragma once
#include "client/api/filters/IClientFilter.h"

namespace Zav {

/// Shows the connecting indicator when a call takes longer than a moment.
class ConnectingDisplayFilter final : public IClientFilter {
  public:
    static constexpr double Delay = 0.5; ///< seconds

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

  private:
    Task<> DisplayAsync(std::shared_ptr<ApiRequest> request, CancellationToken token);
};

} // namespace Zav
