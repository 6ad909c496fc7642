#include "tests/journeys/runner/Times.h"

#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "tests/journeys/runner/Preview.h"

#include <chrono>
#include <ctime>
#include <fstream>
#include <iostream>
#include <malloc.h>
#include <unistd.h>

namespace Zav {
namespace {

using Clock = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

constexpr Milliseconds LongFrame{4};

/// What the game's own thread has worked, whatever else the machine does. While a headless frame waits for other
/// threads, a player's would go on.
Milliseconds WorkTime() {
    timespec time = {};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return Milliseconds(double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1'000'000);
}

void Print(std::string_view what, Milliseconds time, const std::string& shown) {
    std::cout << what << ' ' << time.count() << " ms " << shown << std::endl;
}

} // namespace

Task<> PrintTimesAsync() {
    // Calls, downloads and loads block the input, so one block lasts from the tap to the open screen.
    std::optional<Clock::time_point> blockedSince;
    bool hasLoaded = false, isReady = false;
    std::vector<std::string> shown;
    auto before = Clock::now();
    for (Milliseconds worked = WorkTime();; before = Clock::now(), worked = WorkTime()) {
        co_await NextFrame();
        const auto now = Clock::now();
        const Milliseconds frame = WorkTime() - worked;
        // A headless frame waits for all pending work, so that a whole load may take place in it.
        const std::vector<std::string> shownBefore = std::exchange(shown, Preview::OpenScreensAndPopups());
        hasLoaded |= Zarodor::Scene::SceneManager::IsLoading() || shown != shownBefore;
        if (Zarodor::Input::InputBlockController::IsBlocking()) {
            blockedSince = blockedSince.value_or(before); // the frame of the tap is a part of it
            continue;
        }
        // While nothing is shown, the journey is only preparing what it opens directly.
        const bool wasReady = std::exchange(isReady, !shown.empty());
        if (wasReady && isReady && hasLoaded)
            Print("screen", now - blockedSince.value_or(before), shown.back());
        else if (wasReady && isReady && !blockedSince && frame > LongFrame)
            Print("frame", frame, shown.back());
        blockedSince.reset();
        hasLoaded = false;
    }
}

void PrintMemory() {
    malloc_trim(0); // what the heap keeps for later does not count
    size_t pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    std::cout << "memory " << resident * size_t(sysconf(_SC_PAGESIZE)) / 1'000'000 << " MB" << std::endl;
}

} // namespace Zav
