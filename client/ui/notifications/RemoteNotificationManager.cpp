#include "client/ui/notifications/RemoteNotificationManager.h"

namespace Zav {

void RemoteNotificationManager::OnNotificationWillShow(ZavRemoteNotification message) {
    _notificationQueue->push_back(std::move(message));
    DisplayNotificationAsync().Forget();
}

void RemoteNotificationManager::ResumeDisplayNotification() {
    _isStopQueue = false;
    DisplayNotificationAsync().Forget();
}

Task<> RemoteNotificationManager::DisplayNotificationAsync() {
    while (!*_isStopQueue && !_notificationQueue->empty()) {
        const ZavRemoteNotification message = std::move(_notificationQueue->front());
        _notificationQueue->pop_front();
        if (!message.Title.empty() || !message.Body.empty())
            NotBuilt("the banner of a message");
    }
    co_return;
}

} // namespace Zav
