#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "engine/core/Task.h"

#include <deque>

namespace Zav {

struct ZavRemoteNotification {
    std::string Title, Body;
};

/// A queue for push messages, which are never shown during a live.
class RemoteNotificationManager {
  public:
    /// Called after a login: continues the queue if a live has stopped it.
    static void Initialize() { ResumeDisplayNotification(); }
    /// Queues a message. While the game is in the background, the desktop shows it instead.
    static void OnNotificationWillShow(ZavRemoteNotification message);

    /// A visible banner stays; later messages wait.
    static void StopDisplayNotification() { _isStopQueue = true; }
    static void ResumeDisplayNotification();
    static bool IsStopped() { return *_isStopQueue; }

  private:
    static Task<> ShowInBackgroundAsync(ZavRemoteNotification message);
    static Task<> DisplayNotificationAsync();

    static inline PerLogin<std::deque<ZavRemoteNotification>> _notificationQueue;
    static inline PerLogin<bool> _isStopQueue;
};

} // namespace Zav
