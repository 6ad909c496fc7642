#pragma once
#include "client/api/filters/IClientFilter.h"
#include "shared/protocol/Headers.h"

namespace Zav {

/// Updates the downloaded files to the revision in each response, before the caller resumes.
///
/// It is the outermost filter, so other calls, including the download screen's, can be made while files arrive.
class ResourceFilter final : public IClientFilter {
  public:
    /// A larger batch is announced to the player.
    static constexpr int64_t QuietBytes = 1'048'575;

    /// `onLeave` runs when the player is led to another screen.
    explicit ResourceFilter(std::function<void()> onLeave) : _onLeave(std::move(onLeave)) {}

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    void Report(const ResponseBase& base) { _reported = base; }
    /// The URL of the last reported revision's folder.
    std::string AssetBaseUrl(const std::string& resourceUrl) const;

  private:
    Task<> UpdateAsync();

    std::function<void()> _onLeave;
    ResponseBase _reported;
    bool _isUpdating = false;
};

} // namespace Zav
