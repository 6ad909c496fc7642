#pragma once
#include "client/api/RpcException.h"
#include "client/api/filters/IClientFilter.h"
#include "engine/core/Disposable.h"

namespace Zav {

/// Repeats calls that got lost, and tells the player about those that cannot succeed. Whatever it does, a call that
/// failed ends with its `RpcException`.
///
/// It answers for the transport, and for what the server says of itself. Refusals are for the callers to show.
class ErrorHandlingFilter final : public IClientFilter {
  public:
    /// How often a call is repeated before the player hears of it.
    static constexpr int SilentRetries = 2;

    /// `onLeave` runs when the player is led to another screen.
    explicit ErrorHandlingFilter(std::function<void()> onLeave);
    ~ErrorHandlingFilter() override { _popups.Dispose(); }

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    /// For errors that nobody caught: tells the player about a refused call, unless a popup came up since.
    void ShowUnhandled(const std::exception_ptr& error);

  private:
    /// True when the call shall be sent again.
    Task<bool> TellPlayerAsync(RpcException error);
    Task<> ShowAsync(int statusCode);

    std::function<void()> _onLeave;
    Disposable _popups;
    int _popupCount = 0;
    bool _isShowing = false;
};

} // namespace Zav
