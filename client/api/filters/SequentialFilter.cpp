#include "client/api/filters/SequentialFilter.h"

#include "framework/input/InputBlockController.h"

namespace Zav {

using Zarodor::Input::InputBlockController;

Task<RpcResponse> SequentialFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    InputBlockController::Handle block;
    if (!request->Method.IsQuiet)
        block = InputBlockController::BlockWithUsing();

    struct Place {
        std::shared_ptr<Queue> queue;
        Queue::iterator place = queue->emplace(queue->end());
        bool IsFirst() const { return place == queue->begin(); }
        ~Place() { queue->erase(place); } // also when the call fails or is cancelled
    } place{_queue};
    if (!place.IsFirst())
        co_await Until([&place] { return place.IsFirst(); }, place.place->Token());
    co_return co_await next();
}

void SequentialFilter::CancelWaiting() {
    for (auto waiting = _queue->begin(); waiting != _queue->end(); ++waiting)
        if (waiting != _queue->begin())
            waiting->Cancel();
}

} // namespace Zav
