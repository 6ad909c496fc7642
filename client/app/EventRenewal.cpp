#include "client/app/EventRenewal.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "shared/events/EventPhase.h"

namespace Zav {
namespace {

using Zarodor::Scene::SceneManager;

Task<> RenewAsync(CancellationToken closed) {
    while (PopupRoot::AnyPopup() || SceneManager::IsLoading() || Zarodor::Input::InputBlockController::IsBlocking())
        co_await NextFrame(closed);
    co_await SceneManager::ReloadActiveSceneAsync();
}

} // namespace

void RenewWithEvent(Component& screen, EventMaster::Row event) {
    if (event)
        RenewWithPhase(screen, [event] { return int(GetPhase(*event, DateTimeHelper::Now())); });
}

void RenewWithPhase(Component& screen, std::function<int()> getPhase) {
    EveryChange(screen, std::move(getPhase)).Skip(1).Take(1).Subscribe([closed = screen.DestroyToken()] {
        RenewAsync(closed).Forget();
    });
}

} // namespace Zav
