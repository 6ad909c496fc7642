#include "tests/journeys/runner/Times.h"

#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "tests/journeys/runner/Preview.h"

#include <fstream>
#include <iostream>
#include <unistd.h>

namespace Zav {
namespace {

using Clock = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

constexpr Milliseconds LongFrame{4};

void Print(std::string_view what, Milliseconds time) {
    const auto shown = Preview::OpenScreensAndPopups();
    std::cout << what << ' ' << time.count() << " ms " << (shown.empty() ? "nothing" : shown.back()) << std::endl;
}

} // namespace

Task<> PrintTimesAsync() {
    // Calls, downloads and loads block the input, so one block lasts from the tap to the open screen.
    std::optional<Clock::time_point> blockedSince;
    bool hasLoaded = false;
    for (auto before = Clock::now();;) {
        co_await NextFrame();
        const auto now = Clock::now();
        const bool isBlocked = Zarodor::Input::InputBlockController::IsBlocking();
        hasLoaded |= Zarodor::Scene::SceneManager::IsLoading();
        if (isBlocked && !blockedSince)
            blockedSince = before; // the frame of the tap is a part of it
        else if (!isBlocked && blockedSince) {
            if (std::exchange(hasLoaded, false))
                Print("screen", now - *blockedSince);
            blockedSince.reset();
        } else if (!isBlocked && now - before > LongFrame)
            Print("frame", now - before);
        before = Clock::now();
    }
}

void PrintMemory() {
    size_t pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    std::cout << "memory " << resident * size_t(sysconf(_SC_PAGESIZE)) / 1'000'000 << " MB" << std::endl;
}

} // namespace Zav
