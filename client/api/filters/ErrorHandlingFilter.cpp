#include "client/api/filters/ErrorHandlingFilter.h"

#include "client/api/ApiView.h"
#include "client/api/NamedText.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"

namespace Zav {
namespace {

constexpr NamedText ReturnToTitle{"ReturnToTitle", "Return to Title Screen"};

/// An error that the player has not been told of.
struct UntoldError : RpcException {
    UntoldError(const RpcException& error, int popupCount) : RpcException(error), popupCount(popupCount) {}
    int popupCount; ///< when it was raised
};

bool IsWorthRepeating(int statusCode) {
    return statusCode == RpcResponse::Unavailable || statusCode == RpcResponse::Internal;
}

std::string GetMessage(int statusCode) {
    if (statusCode == RpcResponse::DeadlineExceeded)
        statusCode = RpcResponse::Unavailable;
    else if (statusCode <= RpcResponse::LastOfTransport && statusCode != RpcResponse::Unavailable)
        statusCode = RpcResponse::Internal;
    return StatusCodeMessageHelper::GetMessage(statusCode);
}

} // namespace

ErrorHandlingFilter::ErrorHandlingFilter(std::function<void()> onLeave)
    : _onLeave(std::move(onLeave)),
      _popups(Zarodor::Popup::PopupObserver::Instance().OnShowPopup().Subscribe([this] { ++_popupCount; })) {}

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

        // The player must be able to press something.
        auto blocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
        request->IsPlayerAsked = true;
        ApiView::Current().ShowConnecting(false);
        auto isRepeated = co_await TellPlayerAsync(*error);
        request->IsPlayerAsked = false;
        if (!isRepeated)
            throw UntoldError(*error, _popupCount);
        if (!*isRepeated)
            throw *error;
        retries = 0;
    }
}

Task<std::optional<bool>> ErrorHandlingFilter::TellPlayerAsync(RpcException error) {
    static constexpr NamedText SugorokuMapInvalidTermMessage{"SugorokuMapInvalidTermMessage",
                                                             "The period of this map has ended."};
    auto lead = [this](void (ApiView::*to)()) {
        _onLeave();
        (ApiView::Current().*to)();
        return false;
    };
    ApiView& view = ApiView::Current();
    const int code = error.StatusCode();
    switch (code) {
    case int(ApiStatusCode::Maintenance):
        co_await view.ShowMaintenanceAsync(error.Detail());
        co_return lead(&ApiView::ReturnToTitle);
    case int(ApiStatusCode::SugorokuMapTermNotValid):
        co_await view.ShowMessageAsync(SugorokuMapInvalidTermMessage.Get(), "OK");
        co_return lead(&ApiView::GoToSugorokuMapSelect);
    case RpcResponse::Unauthenticated:
        co_await view.ShowMessageAsync(GetMessage(code), ReturnToTitle.Get());
        co_return lead(&ApiView::ReturnToTitle);
    case RpcResponse::Unimplemented:
    case int(ApiStatusCode::TemporaryUnavailable):
    case int(ApiStatusCode::ApiNeedsClientUpdate):
        co_await view.ShowMessageAsync(GetMessage(code), "OK");
        co_return false;
    default:
        if (code > RpcResponse::LastOfTransport)
            co_return std::nullopt;
        if (co_await view.AskToRetryAsync(GetMessage(code)))
            co_return true;
        co_return lead(&ApiView::ReturnToTitle);
    }
}

void ErrorHandlingFilter::ShowUnhandled(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const UntoldError& untold) {
        if (untold.popupCount == _popupCount && !_isShowing)
            ShowAsync(untold.StatusCode()).Forget();
    } catch (...) {
    }
}

Task<> ErrorHandlingFilter::ShowAsync(int statusCode) {
    _isShowing = true;
    co_await ApiView::Current().ShowMessageAsync(GetMessage(statusCode), "OK");
    _isShowing = false;
}

} // namespace Zav
