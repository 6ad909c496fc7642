#pragma once
#include "engine/core/Scheduler.h"
#include "framework/input/InputBlockController.h"

#include <vector>

namespace Zarodor::Input {

/// Waits for an answer of the player without any input block, also without those that begin meanwhile: what waits for
/// the same answer, such as a screen that loads, must not cover the question.
template <class T> Task<T> WithoutBlocksAsync(Task<T> answer) {
    std::vector<InputBlockController::Handle> lifted;
    for (; !answer.IsDone(); co_await NextFrame())
        if (InputBlockController::IsBlocking())
            lifted.push_back(InputBlockController::ForceReleaseTemporary());
    co_return co_await answer;
}

} // namespace Zarodor::Input
