/*
 * Paces frames against a steady clock by moving a shared due time on by one frame length per wait.
 */
#include "engine/app/RealFrames.h"

#include "engine/draw/Screen.h"

#include <chrono>
#include <thread>

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

Clock::time_point next;

} // namespace

void RealFrames::SetOn(bool value) {
    if (value && !_isOn)
        next = Clock::now();
    _isOn = value;
}

void RealFrames::WaitForNext() {
    next += std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1.0 / Screen::FrameRate()));
    // A late frame restarts the schedule from now, so no burst of unslept frames follows.
    if (const auto now = Clock::now(); next < now)
        next = now;
    else
        std::this_thread::sleep_until(next);
}

} // namespace engine
