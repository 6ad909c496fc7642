#include "client/api/filters/SequentialFilter.h"

#include "framework/input/InputBlockController.h"

namespace Zav {

using Zarodor::Input::InputBlockController;

Task<RpcResponse> SequentialFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    InputBlockController::Handle block;
    struct Place {
        std::shared_ptr<Queue> queue;
        Queue::iterator place = queue->emplace(queue->end());
        bool IsFirst() const { return place == queue->begin(); }
        ~Place() { // also when the call fails or is cancelled
            const bool wasFirst = IsFirst();
            queue->erase(place);
            if (wasFirst && !queue->empty())
                queue->front().Set();
        }
    } place{_queue};
    Completion<> turn = *place.place;
    if (place.IsFirst())
        turn.Set();
    if (!request->Method.IsQuiet)
        block = InputBlockController::BlockWithUsing();
    co_await turn;
    co_return co_await next();
}

void SequentialFilter::CancelWaiting() {
    for (Completion<>& turn : *_queue)
        turn.SetCanceled(); // does nothing to the first, whose turn has come
}

} // namespace Zav
