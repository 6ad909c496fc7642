/*
 * Routes push messages either to the desktop or to a queue of banners in the game. A queued
 * message waits while `_isStopQueue` is set, and `ResumeDisplayNotification` starts the display
 * again.
 */
#include "client/ui/notifications/RemoteNotificationManager.h"

#include "client/ui/notifications/BannerLoop.h"
#include "client/ui/notifications/PushNotificationModule.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/DesktopMessages.h"

namespace Zav {

void RemoteNotificationManager::OnNotificationWillShow(ZavRemoteNotification message) {
    if (message.Title.empty() && message.Body.empty())
        return;
    if (ApplicationEvents::IsInBackground())
        return ShowInBackgroundAsync(std::move(message)).Forget();
    _notificationQueue->push_back(std::move(message));
    DisplayNotificationAsync().Forget();
}

Task<> RemoteNotificationManager::ShowInBackgroundAsync(ZavRemoteNotification message) {
    if (co_await DesktopMessages::ShowAsync(message.Title, message.Body))
        co_return;
    co_await While(&ApplicationEvents::IsInBackground); // without such a service, the player reads it after the return
    // Passes through the same checks again, so a message is handled correctly if the game has left
    // the foreground once more.
    OnNotificationWillShow(std::move(message));
}

void RemoteNotificationManager::ResumeDisplayNotification() {
    _isStopQueue = false;
    DisplayNotificationAsync().Forget();
}

Task<> RemoteNotificationManager::DisplayNotificationAsync() {
    // The stop flag is part of the condition, so stopping leaves the waiting messages in the
    // queue.
    const auto hasNext = [] { return !*_isStopQueue && !_notificationQueue->empty(); };
    return BannerLoop<PushNotificationModule>::RunAsync(hasNext, [](PushNotificationModule& module) {
        // The message is moved out first, because `pop_front` destroys the element.
        ZavRemoteNotification message = std::move(_notificationQueue->front());
        _notificationQueue->pop_front();
        return module.ShowNotificationAsync(std::move(message));
    });
}

} // namespace Zav
