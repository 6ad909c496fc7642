#include "client/api/filters/ErrorHandlingFilter.h"

#include "client/api/ApiView.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {
namespace {

/// An error that has not been shown to the player.
struct UnreportedError : RpcException {
    UnreportedError(const RpcException& error, int messageCount) : RpcException(error), messageCount(messageCount) {}
    int messageCount; ///< when the error was thrown
};

/// Whether the status is a transport error or concerns the server itself. Every other status is a refusal by the game.
bool ConcernsServer(int statusCode) {
    switch (statusCode) {
    case int(ApiStatusCode::Maintenance):
    case int(ApiStatusCode::TemporaryUnavailable):
    case int(ApiStatusCode::ApiNeedsClientUpdate):
    case int(ApiStatusCode::SugorokuMapTermNotValid):
        return true;
    default:
        return statusCode <= RpcResponse::LastOfTransport;
    }
}

bool IsWorthRepeating(int statusCode) {
    return statusCode == RpcResponse::Unavailable || statusCode == RpcResponse::Internal;
}

} // namespace

ErrorHandlingFilter::ErrorHandlingFilter(std::function<void()> onLeave)
    : _onLeave(std::move(onLeave)),
      _popups(Zarodor::Popup::PopupObserver::Instance().OnShowPopup().Subscribe(
          [this](const Ptr<Component>& popup) { _messageCount += ApiView::Current().IsMessage(popup); })) {}

bool ErrorHandlingFilter::Shows(int statusCode) { return ConcernsServer(statusCode); }

Task<RpcResponse> ErrorHandlingFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    int retries = 0;
    while (true) {
        std::optional<RpcException> error;
        try {
            co_return co_await next();
        } catch (const RpcException& failure) {
            error = failure;
        }
        if (retries < SilentRetries && IsWorthRepeating(error->StatusCode())) {
            co_await RealDelay(0.2 * ++retries);
            continue;
        }
        if (request->Method.IsQuiet)
            throw *error;
        if (!ConcernsServer(error->StatusCode()))
            throw UnreportedError(*error, _messageCount);

        const auto unblocked = Zarodor::Input::InputBlockController::ReleaseForQuestion();
        request->IsPlayerAsked = true;
        ApiView::Current().ShowConnecting(false);
        switch (co_await NotifyPlayerAsync(*error)) {
        case Outcome::Failed:
            throw *error;
        case Outcome::Left: // nothing that waits for this call may go on above the next screen
            throw OperationCanceled();
        case Outcome::Retry:
            break;
        }
        request->IsPlayerAsked = false;
        retries = 0;
    }
}

Task<ErrorHandlingFilter::Outcome> ErrorHandlingFilter::NotifyPlayerAsync(RpcException error) {
    auto lead = [this](void (ApiView::*to)()) {
        _onLeave();
        (ApiView::Current().*to)();
        return Outcome::Left;
    };
    ApiView& view = ApiView::Current();
    const int code = error.StatusCode();
    const std::string message = StatusCodeMessageHelper::GetMessage(code);
    switch (code) {
    case int(ApiStatusCode::Maintenance):
        co_await view.ShowMaintenanceAsync(error.Detail());
        co_return lead(&ApiView::ReturnToTitle);
    case int(ApiStatusCode::SugorokuMapTermNotValid):
        co_await view.ShowMessageAsync(ToText(DefinedGameTextType::SugorokuMapInvalidTermMessage), "OK");
        co_return lead(&ApiView::GoToSugorokuMapSelect);
    case int(ApiStatusCode::TemporaryUnavailable):
    case int(ApiStatusCode::ApiNeedsClientUpdate):
    case RpcResponse::Unimplemented:
        co_await view.ShowMessageAsync(message, "OK");
        co_return Outcome::Failed;
    case RpcResponse::Unauthenticated:
        co_await view.ShowMessageAsync(message, ToText(DefinedGameTextType::ReturnToTitle));
        co_return lead(&ApiView::ReturnToTitle);
    default:
        co_return co_await view.AskToRetryAsync(message) ? Outcome::Retry : lead(&ApiView::ReturnToTitle);
    }
}

void ErrorHandlingFilter::ShowUnhandled(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const UnreportedError& unreported) {
        if (unreported.messageCount == _messageCount && !_isShowing)
            ShowAsync(unreported.StatusCode()).Forget();
    } catch (...) {
    }
}

Task<> ErrorHandlingFilter::ShowAsync(int statusCode) {
    _isShowing = true;
    const Disposing end = Disposable([this] { _isShowing = false; }); // also when the player follows a link meanwhile
    co_await ApiView::Current().ShowMessageAsync(StatusCodeMessageHelper::GetMessage(statusCode), "OK");
}

} // namespace Zav
