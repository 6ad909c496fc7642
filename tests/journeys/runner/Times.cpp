#include "tests/journeys/runner/Times.h"

#include "client/app/screens/FadeModuleBase.h"
#include "client/app/textures/TextureCache.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/core/FrameCost.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "tests/journeys/runner/Preview.h"

#include <chrono>
#include <fstream>
#include <iostream>
#include <malloc.h>
#include <unistd.h>

namespace Zav {
namespace {

using Clock = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

constexpr Milliseconds LongFrame{4};

/// Whether one screen is fading into another. The new screen is loaded before that, except for a live, which loads
/// behind its introduction.
bool AreScreensFading() {
    const auto alpha = [](const auto& module) {
        const Ptr<CanvasGroup> group = module->template GetComponent<CanvasGroup>();
        return group ? group->Alpha() : 0;
    };
    return std::ranges::any_of(Scenes::FindAll<FadeModuleBase>(),
                               [&](const auto& module) {
                                   return module->Class().ShortName().ends_with("Presenter") && alpha(module) > 0 &&
                                          alpha(module) < 1;
                               }) ||
           std::ranges::any_of(Scenes::FindAll<LiveStartCutinModuleBase>(),
                               [&](const auto& introduction) { return alpha(introduction) > 0; });
}

void Print(std::string_view what, Milliseconds time, const std::string& shown) {
    std::cout << what << ' ' << time.count() << " ms " << shown << std::endl;
}

} // namespace

Task<> PrintTimesAsync() {
    // Calls, downloads and loads block the input, so one block lasts from the tap until the new screen is open. Only
    // the part before the fade counts: the tap's frame, and all others up to the first in which the screens fade. On
    // the test clock, animations and minimum display times take no longer than the work of their frames.
    Milliseconds load{};
    bool isBlocked = false, hasLoaded = false, isFading = false, isReady = false;
    std::vector<std::string> shown;
    for (;;) {
        const auto before = Clock::now();
        FrameCost::TakeLongest(); // without the work below
        co_await AfterLayout();
        const Milliseconds frame{FrameCost::TakeLongest()};
        // The download screen has a minimum display time, and shows its progress.
        if (!isFading && !Zarodor::Scene::SceneManager::GetModule<DownloadModule>())
            load += Clock::now() - before;
        isFading |= AreScreensFading();
        // A headless frame waits for all pending work, so that a whole load may take place in it.
        const std::vector<std::string> shownBefore = std::exchange(shown, Preview::OpenScreensAndPopups());
        const bool wasBlocked = std::exchange(isBlocked, Zarodor::Input::InputBlockController::IsBlocking());
        hasLoaded |= isFading || (isBlocked && Zarodor::Scene::SceneManager::IsLoading()) || shown != shownBefore;
        if (isBlocked)
            continue;
        // While nothing is shown, the journey is only preparing what it opens directly.
        const bool wasReady = std::exchange(isReady, !shown.empty());
        if (wasReady && isReady && hasLoaded)
            Print("screen", load, shown.back());
        else if (wasReady && isReady && !wasBlocked && frame > LongFrame)
            Print("frame", frame, shown.back());
        load = {};
        hasLoaded = isFading = false;
    }
}

void PrintMemory() {
    // What is only kept for later does not count. The textures are dropped whenever there are too many, so that their
    // number is a matter of chance.
    TextureCache::Instance().ClearAll();
    malloc_trim(0);
    size_t pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    std::cout << "memory " << resident * size_t(sysconf(_SC_PAGESIZE)) / 1'000'000 << " MB" << std::endl;
}

} // namespace Zav
