#include "client/api/filters/ConnectingDisplayFilter.h"

#include "client/api/ApiView.h"

namespace Zav {

Task<RpcResponse> ConnectingDisplayFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    if (request->Method.IsQuiet)
        co_return co_await next();

    struct Display {
        CancellationSource end;
        ~Display() {
            end.Cancel();
            ApiView::Current().ShowConnecting(false);
        }
    } display;
    DisplayAsync(request, display.end.Token()).Forget();
    co_return co_await next();
}

Task<> ConnectingDisplayFilter::DisplayAsync(std::shared_ptr<ApiRequest> request, CancellationToken token) {
    for (const double start = Time::RealNow();;) {
        co_await NextFrame(token);
        ApiView::Current().ShowConnecting(!request->IsPlayerAsked && Time::RealNow() - start >= Delay);
    }
}

} // namespace Zav
