/*
 * Delays banners while a popup, a loading screen or the current scene stands in their way, and
 * decides whether a banner was visible long enough to count as read.
 */
#include "client/ui/notifications/HeldBanners.h"

#include "client/app/popups/PopupRoot.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "client/ui/notifications/WaitOrTap.h"

namespace Zav {
namespace {

bool AreHeldBack() {
    // While a screen loads, it may be the title.
    return PopupRoot::TopPopup() || Zarodor::Scene::SceneManager::IsLoading() ||
           dynamic_cast<MissionCompletedModule::DelaysMissionBanners*>(
               Zarodor::Scene::SceneManager::CurrentScene().Get());
}

constexpr double SecondsToRead = 1;

Task<> StayAsync(CancellationToken token) {
    const double end = Time::Now() + SecondsToRead;
    co_await While([end] { return Time::Now() < end && !PopupRoot::TopPopup(); }, token);
}

} // namespace

Task<bool> WaitWhileBannersAreHeldBackAsync(CancellationToken token) {
    if (!AreHeldBack())
        co_return false;
    constexpr double BetweenPopups = 0.3; // one popup is often followed by another
    co_await While(AreHeldBack, token);
    // The pause follows only an actual wait; otherwise the banner appears without delay.
    co_await Delay(BetweenPopups, token);
    co_return true;
}

Task<bool> StayUntilReadAsync(Ptr<Button> button, CancellationToken token) {
    const double end = Time::Now() + SecondsToRead;
    co_await WaitOrTapAsync(button, StayAsync, token);
    // False only if a popup covers the banner early: one that opens after 0.4 seconds gives false,
    // after a full second true.
    co_return !PopupRoot::TopPopup() || Time::Now() >= end;
}

} // namespace Zav
