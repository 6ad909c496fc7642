/*
 * Fades a set of canvas groups out, waits frame by frame for a reason to end, and fades them in
 * again. The loop and the back key callbacks share one flag on the heap, so the callbacks can
 * still read it after the function has ended.
 */
#include "client/ui/effects/CanvasHider.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundPlayer.h"
#include "engine/input/Touches.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

void CanvasHider::Toggle(const std::vector<Ptr<CanvasGroup>>& canvases, bool isShow) {
    for (const auto& group : canvases)
        if (group) {
            group->SetBlocksHits(isShow);
            FadeTo(*group, isShow ? 1 : 0, AnimationDuration);
        }
}

Task<> CanvasHider::HideAsync(std::vector<Ptr<CanvasGroup>> canvases) {
    Toggle(canvases, false);
    const auto isFinished = std::make_shared<bool>(false);
    // Sets the flag on each way out, including the early return, so that the second callback below
    // then reports true.
    const Disposing finish{Disposable([isFinished] { *isFinished = true; })};
    AndroidBackKey::RegisterCallback([isFinished] { return *isFinished = true; }, [isFinished] { return *isFinished; });
    // The tap that called this function ends in the current frame, so only later touches count.
    for (bool wasPressed = false;
         !*isFinished && !(wasPressed && Touches::WentUp()) && !Zarodor::Scene::SceneManager::IsLoading();) {
        co_await NextFrame();
        // With no group left there is nothing to show again, so the sound is skipped too. An empty
        // list also ends here, after one frame.
        if (std::ranges::none_of(canvases, [](const auto& group) { return bool(group); }))
            co_return;
        wasPressed |= Touches::WentDown();
    }
    SoundPlayer::SE().Play(OutgameSE::OK);
    Toggle(canvases, true);
}

} // namespace Zav
