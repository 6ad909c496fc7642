#include "client/ui/notifications/HeldBanners.h"

#include "client/app/popups/PopupRoot.h"
#include "client/ui/notifications/MissionCompletedModule.h"

namespace Zav {
namespace {

bool AreHeldBack() {
    // While a screen loads, it may be the title.
    return PopupRoot::TopPopup() || Zarodor::Scene::SceneManager::IsLoading() ||
           dynamic_cast<MissionCompletedModule::DelaysMissionBanners*>(
               Zarodor::Scene::SceneManager::CurrentScene().Get());
}

} // namespace

Task<bool> WaitWhileBannersAreHeldBackAsync(CancellationToken token) {
    if (!AreHeldBack())
        co_return false;
    constexpr double BetweenPopups = 0.3; // one popup is often followed by another
    co_await While(AreHeldBack, token);
    co_await Delay(BetweenPopups, token);
    co_return true;
}

Task<> StayUntilReadAsync(CancellationToken token) {
    const double end = Time::Now() + 1;
    co_await While([end] { return Time::Now() < end && !PopupRoot::TopPopup(); }, token);
}

} // namespace Zav
