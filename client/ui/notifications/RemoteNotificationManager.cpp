#include "client/ui/notifications/RemoteNotificationManager.h"

#include "client/ui/notifications/BannerLoop.h"
#include "client/ui/notifications/PushNotificationModule.h"
#include "engine/device/ApplicationEvents.h"

namespace Zav {

void RemoteNotificationManager::OnNotificationWillShow(ZavRemoteNotification message) {
    if (ApplicationEvents::IsPaused() || (message.Title.empty() && message.Body.empty()))
        return;
    _notificationQueue->push_back(std::move(message));
    DisplayNotificationAsync().Forget();
}

void RemoteNotificationManager::ResumeDisplayNotification() {
    _isStopQueue = false;
    DisplayNotificationAsync().Forget();
}

Task<> RemoteNotificationManager::DisplayNotificationAsync() {
    const auto hasNext = [] { return !*_isStopQueue && !_notificationQueue->empty(); };
    return BannerLoop<PushNotificationModule>::RunAsync(hasNext, [](PushNotificationModule& module) {
        ZavRemoteNotification message = std::move(_notificationQueue->front());
        _notificationQueue->pop_front();
        return module.ShowNotificationAsync(std::move(message));
    });
}

} // namespace Zav
