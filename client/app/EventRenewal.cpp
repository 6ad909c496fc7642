/*
 * Watches a number that stands for the current phase and reloads the active scene once it has
 * changed and the screen is free. The public functions differ in how they obtain that number; all
 * lead to one detached task, whose waits are tied to the screen's destroy token. A shared count of
 * postponements holds the reload back while it is above zero.
 */
#include "client/app/EventRenewal.h"

#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/tutorial/TutorialManager.h"
#include "engine/input/Keyboard.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "shared/events/EventPhase.h"

namespace Zav {
namespace {

using Zarodor::Scene::SceneManager;

// Shared, because each handle from `PostponeRenewal` must lower the same count that it raised,
// even if it outlives this holder.
PerApplication<std::shared_ptr<int>> postponements([] { return std::make_shared<int>(); });

bool IsScreenFree() {
    return **postponements == 0 && !SceneManager::IsLoading() && !PopupRoot::AnyPopup() && !Keyboard::IsOpen() &&
           !Zarodor::Input::InputBlockController::IsBlocking() && !Zarodor::ADV::ADVInstanceManager::Current() &&
           !TutorialManager::IsTutorialInProgress();
}

Task<> RenewAsync(Ptr<Component> screen, std::function<int()> getPhase) {
    constexpr double SecondsBetweenAttempts = 20;
    const CancellationToken closed = screen->DestroyToken();
    const int shown = getPhase();
    co_await Until([=] { return getPhase() != shown && IsScreenFree(); }, closed);
    // The phase is not compared again after a failure, so the reload stays due even if the number
    // has turned back.
    while (!co_await TryAsync(screen, &SceneManager::ReloadActiveSceneAsync)) {
        co_await Delay(SecondsBetweenAttempts, closed);
        co_await Until(&IsScreenFree, closed);
    }
}

} // namespace

void RenewWithEvent(Component& screen, EventMaster::Row event) {
    if (event)
        RenewWithPhase(screen, [event] { return int(GetPhase(*event, DateTimeHelper::Now())); });
}

void RenewWithOpenEvent(Component& screen) {
    RenewWithPhase(screen, [] {
        const auto event = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now());
        // With 0 for no event, opening (0 to 7), closing (7 to 0) and a direct change (7 to 8) all
        // alter the number.
        return event ? event->Id : 0;
    });
}

void RenewWithPhase(Component& screen, std::function<int()> getPhase) {
    RenewAsync(screen, std::move(getPhase)).Forget();
}

Disposable PostponeRenewal(Component& show) {
    const auto count = *postponements;
    // A count and not a flag, because shows may overlap and the last one to end must release the
    // renewal.
    ++*count;
    return Disposable([count] { --*count; }).AddTo(show);
}

} // namespace Zav
