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
        ~Place() { // also when the call fails or is cancelled
            const bool wasFirst = IsFirst();
            queue->erase(place);
            if (wasFirst && !queue->empty())
                queue->front().turn.Set();
        }
    } place{_queue, request};
    Completion<> turn = place.place->turn;
    if (place.IsFirst())
        turn.Set();
    if (!request->Method.IsQuiet)
        block = InputBlockController::BlockWithUsing();
    co_await turn;
    co_return co_await next();
}

void SequentialFilter::CancelWaiting() {
    for (Waiting& waiting : *_queue)
        waiting.turn.SetCanceled(); // does nothing to the first, whose turn has come
}

} // namespace Zav
