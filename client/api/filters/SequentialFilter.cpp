#include "client/api/filters/SequentialFilter.h"

#include "framework/input/InputBlockController.h"

namespace Zav {

using Zarodor::Input::InputBlockController;

Task<RpcResponse> SequentialFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    InputBlockController::Handle block;
    struct Place {
        std::shared_ptr<Queue> queue;
        std::shared_ptr<const ApiRequest> request;
        Queue::iterator place = queue->insert(queue->end(), Waiting{request, {}});
        bool IsFirst() const { return place == queue->begin(); }
        ~Place() { queue->erase(place); } // also when the call fails or is cancelled
    } place{_queue, request};
    const CancellationToken token = place.place->cancellation.Token();
    // While a popup asks about the call in front, this one neither blocks input nor covers it with the connecting
    // display.
    const auto updateIsPlayerAsked = [&] {
        request->IsPlayerAsked = !place.IsFirst() && place.queue->front().request->IsPlayerAsked;
        return request->IsPlayerAsked;
    };
    if (updateIsPlayerAsked())
        co_await While(updateIsPlayerAsked, token);
    if (!request->Method.IsQuiet)
        block = InputBlockController::BlockWithUsing();
    const auto isItsTurn = [&] {
        updateIsPlayerAsked();
        return place.IsFirst();
    };
    if (!isItsTurn())
        co_await Until(isItsTurn, token);
    co_return co_await next();
}

void SequentialFilter::CancelWaiting() {
    for (auto waiting = _queue->begin(); waiting != _queue->end(); ++waiting)
        if (waiting != _queue->begin())
            waiting->cancellation.Cancel();
}

} // namespace Zav
