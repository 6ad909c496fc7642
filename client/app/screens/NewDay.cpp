#include "client/app/screens/NewDay.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/tutorial/TutorialManager.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"

namespace Zav {
namespace {

using Zarodor::Scene::SceneManager;

bool IsUncovered(const Ptr<Component>& screen) {
    return dynamic_cast<Component*>(SceneManager::CurrentScene().Get()) == screen.Get() && !SceneManager::IsLoading() &&
           !PopupRoot::AnyPopup() && !Zarodor::Input::InputBlockController::IsBlocking() &&
           !Zarodor::ADV::ADVInstanceManager::Current() && !TutorialManager::IsTutorialInProgress();
}

Task<> ReloadEachDayAsync(Ptr<Component> screen) {
    const CancellationToken destroyed = screen->DestroyToken();
    for (;;) {
        const DateTime tomorrow = StartOfGameDay(GameDayOf(DateTimeHelper::Now()).AddDays(1));
        co_await Until([=] { return DateTimeHelper::Now() >= tomorrow && IsUncovered(screen); }, destroyed);
        co_await TryAsync(screen, [] { return SceneManager::ReloadActiveSceneAsync(); });
    }
}

} // namespace

void ReloadOnNewDay(Component& screen) { ReloadEachDayAsync(screen).Forget(); }

} // namespace Zav
