#pragma once
#include "client/api/filters/IClientFilter.h"
#include "shared/protocol/Headers.h"

namespace Zav {

/// Keeps the downloaded files in step with what the answers report, before their callers go on.
///
/// It stands around the others: while files arrive, further calls can be made, also by the screen that shows it.
class ResourceFilter final : public IClientFilter {
  public:
    /// A larger batch is announced to the player.
    static constexpr int64_t QuietBytes = 1'048'575;

    /// `onLeave` runs when the player is led to another screen.
    explicit ResourceFilter(std::function<void()> onLeave) : _onLeave(std::move(onLeave)) {}

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    void Report(const ResponseBase& base) { _reported = base; }
    /// The folder of the revision that was reported last, below the address of downloads.
    std::string AssetBaseUrl(const std::string& resourceUrl) const;

  private:
    Task<> UpdateAsync();

    std::function<void()> _onLeave;
    ResponseBase _reported;
    bool _isUpdating = false;
};

} // namespace Zav
