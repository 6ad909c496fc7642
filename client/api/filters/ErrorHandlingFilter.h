#pragma once
#include "client/api/RpcException.h"
#include "client/api/filters/IClientFilter.h"
#include "engine/core/Disposable.h"

namespace Zav {

/// Retries lost calls, and shows the player those that cannot succeed. A failed call ends with its `RpcException`, or
/// with `OperationCanceled` if the player was led to another screen.
///
/// It handles transport errors and the server's own status. Callers show the game's refusals.
class ErrorHandlingFilter final : public IClientFilter {
  public:
    /// The number of retries before the player is asked.
    static constexpr int SilentRetries = 2;

    /// `onLeave` runs when the player is led to another screen.
    explicit ErrorHandlingFilter(std::function<void()> onLeave);
    ~ErrorHandlingFilter() override { _popups.Dispose(); }

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

    /// Whether the filter has already told the player about a call that failed with this code.
    static bool Shows(int statusCode);
    /// For unhandled errors: shows a refused call, unless a message has been shown since.
    void ShowUnhandled(const std::exception_ptr& error);

  private:
    enum class Outcome { Failed, Retry, Left };

    /// Shows the error to the player.
    Task<Outcome> NotifyPlayerAsync(RpcException error);
    Task<> ShowAsync(int statusCode);

    std::function<void()> _onLeave;
    Disposable _popups;
    int _messageCount = 0;
    bool _isShowing = false;
};

} // namespace Zav
