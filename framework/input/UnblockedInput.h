#pragma once
#include "engine/core/Scheduler.h"
#include "engine/core/Time.h"
#include "framework/input/InputBlockController.h"

#include <vector>

namespace Zarodor::Input {

/// Lifts the input blocks and asks the player. A screen that begins to load meanwhile may wait for the same answer, so
/// its block is lifted, too. The question itself opens and closes behind shorter ones.
template <class F> auto AskWithoutBlocksAsync(F ask) -> decltype(ask()) {
    constexpr double LongestMotion = 0.5; // seconds
    std::vector<InputBlockController::Handle> lifted;
    lifted.push_back(InputBlockController::ForceReleaseTemporary());
    auto answer = ask();
    for (double lastFree = Time::RealNow(); !answer.IsDone(); co_await NextFrame()) {
        if (!InputBlockController::IsBlocking())
            lastFree = Time::RealNow();
        else if (Time::RealNow() - lastFree > LongestMotion)
            lifted.push_back(InputBlockController::ForceReleaseTemporary());
    }
    co_return co_await answer;
}

} // namespace Zarodor::Input
