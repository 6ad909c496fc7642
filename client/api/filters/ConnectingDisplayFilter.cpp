#include "client/api/filters/ConnectingDisplayFilter.h"

#include "client/api/ApiView.h"
#include "engine/core/Disposable.h"

namespace Zav {

Task<RpcResponse> ConnectingDisplayFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    if (request->Method.IsQuiet)
        co_return co_await next();

    CancellationSource display;
    const auto place = _awaited.insert(_awaited.end(), {request, Time::RealNow()});
    const Disposing end = Disposable([this, place, display] {
        display.Cancel();
        _awaited.erase(place);
        if (_awaited.empty())
            ApiView::Current().ShowConnecting(false);
    });
    DisplayAsync(display.Token()).Forget();
    co_return co_await next();
}

Task<> ConnectingDisplayFilter::DisplayAsync(CancellationToken token) {
    for (;;) {
        co_await NextFrame(token);
        ApiView::Current().ShowConnecting(IsLate());
    }
}

bool ConnectingDisplayFilter::IsLate() const {
    return Time::RealNow() - _awaited.front().start >= Delay &&
           std::ranges::none_of(_awaited, [](const Awaited& call) { return call.request->IsPlayerAsked; });
}

} // namespace Zav
