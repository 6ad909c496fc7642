#include "tests/journeys/runner/Times.h"

#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/FadeModuleBase.h"
#include "client/app/screens/Shutter.h"
#include "client/app/textures/TextureCache.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/sugoroku/hand/SugorokuActionCardForMap.h"
#include "client/ui/download/DownloadModule.h"
#include "engine/animation/Animation.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/app/RealFrames.h"
#include "engine/core/FrameCost.h"
#include "engine/draw/Screen.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupContentBase.h"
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

/// Follows how screens and popups appear and disappear. Their fades are as long as they are meant to be, so nobody
/// waits for the game meanwhile.
class Fades {
  public:
    void Update() {
        std::map<const CanvasGroup*, float> alphas;
        const auto add = [&](const GameObject& object) {
            if (const Ptr<CanvasGroup> group = object.GetComponent<CanvasGroup>())
                alphas[group.Get()] = group->Alpha();
        };
        for (const auto& module : Scenes::FindAll<FadeModuleBase>())
            if (module->Class().ShortName().ends_with("Presenter"))
                add(module->gameObject());
        for (const auto& shutter : Scenes::FindAll<Shutter>())
            add(shutter->gameObject());
        const size_t screens = alphas.size();
        for (const auto& introduction : Scenes::FindAll<LiveStartCutinModuleBase>())
            add(introduction->gameObject());
        _introducesLive = alphas.size() > screens;
        if (const Transform* popups = PopupRoot::Container())
            for (const Transform* popup : popups->Children())
                add(popup->gameObject());

        const auto alphaIn = [](const auto& all, const CanvasGroup* group) {
            const auto found = all.find(group);
            return found == all.end() ? 0 : found->second;
        };
        _appears = std::ranges::any_of(alphas,
                                       [&](const auto& entry) { return entry.second > alphaIn(_alphas, entry.first); });
        _disappears = std::ranges::any_of(
            _alphas, [&](const auto& entry) { return entry.second > alphaIn(alphas, entry.first); });
        _alphas = std::move(alphas);

        std::map<const CanvasGroup*, float> parts;
        for (const auto& group : Scenes::FindAll<CanvasGroup>())
            parts[group.Get()] = group->Alpha();
        _changes = std::ranges::any_of(parts, [&](const auto& entry) {
            const auto before = _parts.find(entry.first);
            return before != _parts.end() && before->second != entry.second && FillsMuchOfScreen(*entry.first);
        });
        _parts = std::move(parts);
    }

    bool Appears() const { return _appears; }
    /// While something large fades, what comes next may wait for it: the title leaves before home, and a box before
    /// what was drawn from it.
    bool IsChanging() const { return !_appears && (_disappears || _changes); }
    /// A live loads behind its introduction, which lasts until its speaker has finished.
    bool IntroducesLive() const { return _introducesLive; }

  private:
    static bool FillsMuchOfScreen(const CanvasGroup& group) {
        if (!group.transform().IsRect()) // a whole screen
            return true;
        const Rect area = ScreenSurvey::BoundsOf(group.gameObject());
        return area.width * area.height > Screen::Size().x * Screen::Size().y / 3;
    }

    std::map<const CanvasGroup*, float> _alphas, _parts;
    bool _appears = false, _disappears = false, _changes = false, _introducesLive = false;
};

/// Follows animations that play once. One that begins after the tap is what the player has tapped for: a stamp is
/// pressed before its reward appears, and a board celebrates its goal.
class Performances {
  public:
    /// Returns whether one plays that has begun since the input was last free.
    bool Update(bool isBlocked) {
        std::set<const Component*> playing;
        for (const auto& animation : Scenes::FindAll<Animation>())
            if (animation->IsPlaying() && std::ranges::any_of(animation->States(), [](const auto& state) {
                    return state->IsPlaying() && !state->GetClip()->IsLooping();
                }))
                playing.insert(animation.Get());
        for (const auto& director : Scenes::FindAll<TimelineDirector>())
            if (director->IsPlaying() && std::isfinite(director->Duration()))
                playing.insert(director.Get());
        if (!isBlocked)
            _before = playing;
        return !std::ranges::includes(_before, playing);
    }

  private:
    std::set<const Component*> _before;
};

/// On the board, the played card flies off, and before anything opens a new one is dealt in its place.
bool IsCardMoving() {
    return std::ranges::any_of(Scenes::FindAll<SugorokuActionCardForMap>(), [](const auto& card) {
        return card->IsUsed && card->template GetComponent<CanvasGroup>()->Alpha() > 0;
    });
}

void Print(std::string_view what, Milliseconds time, const std::string& shown) {
    std::cout << what << ' ' << time.count() << " ms " << shown << std::endl;
}

} // namespace

Task<> PrintTimesAsync() {
    // Calls, downloads and loads block the input, so one block lasts from the tap until the new screen is open. What
    // counts are the tap's frame and the later ones up to the first in which something appears, as on a display.
    Fades fades;
    Performances performances;
    Milliseconds load{}, beforeDownload{};
    bool isBlocked = false, hasLoaded = false, hasAppeared = false, isReady = false;
    std::vector<std::string> shown;
    size_t popups = 0;
    for (;;) {
        const auto before = Clock::now();
        FrameCost::TakeLongest(); // without the work below
        co_await AfterLayout();
        const Milliseconds frame{FrameCost::TakeLongest()};
        const Milliseconds passed = Clock::now() - before;
        fades.Update();
        const bool isPerforming =
            performances.Update(Zarodor::Input::InputBlockController::IsBlocking()) || IsCardMoving();
        // The download screen has a minimum display time, and shows its progress. So a player waits twice: for it, and
        // after it.
        if (Zarodor::Scene::SceneManager::GetModule<DownloadModule>())
            beforeDownload = std::max(beforeDownload, std::exchange(load, {}));
        else if (!hasAppeared && !fades.IsChanging() && !fades.IntroducesLive() && !isPerforming)
            load += passed;
        // What a preview does before it loads its screen is no reaction to a tap.
        if (Zarodor::Scene::SceneManager::IsLoading() && Preview::EndPreparation())
            load = beforeDownload = {};
        hasAppeared |= fades.Appears();
        const std::vector<std::string> shownBefore = std::exchange(shown, Preview::OpenScreensAndPopups());
        const bool wasBlocked = std::exchange(isBlocked, Zarodor::Input::InputBlockController::IsBlocking());
        const size_t popupsBefore = std::exchange(popups, Scenes::FindAll<Zarodor::Popup::PopupContentBase>().size());
        const bool hasOpened = shown != shownBefore && popups >= popupsBefore; // a popup that closes opens nothing
        hasLoaded |= (isBlocked && (hasAppeared || Zarodor::Scene::SceneManager::IsLoading())) || hasOpened;
        RealFrames::SetOn(isBlocked && isReady && !hasAppeared);
        if (isBlocked)
            continue;
        // While nothing is shown, the journey is only preparing what it opens directly.
        const bool wasReady = std::exchange(isReady, !shown.empty());
        if (wasReady && isReady && hasLoaded)
            Print("screen", std::max(load, beforeDownload), shown.back());
        else if (wasReady && isReady && !wasBlocked && frame > LongFrame)
            Print("frame", frame, shown.back());
        Preview::EndPreparation();
        load = beforeDownload = {};
        hasLoaded = hasAppeared = false;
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
