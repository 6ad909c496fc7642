#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "engine/core/Task.h"

#include <deque>

namespace Zav {

struct ZavRemoteNotification {
    std::string Title, Body;
};

/// Queues push messages for their banners, which are never shown during a live.
class RemoteNotificationManager {
  public:
    /// A message has come while the game is in front.
    static void OnNotificationWillShow(ZavRemoteNotification message);

    /// Messages go on waiting meanwhile.
    static void StopDisplayNotification() { _isStopQueue = true; }
    static void ResumeDisplayNotification();
    static bool IsStopped() { return *_isStopQueue; }

  private:
    static Task<> DisplayNotificationAsync();

    static inline PerLogin<std::deque<ZavRemoteNotification>> _notificationQueue;
    static inline PerLogin<bool> _isStopQueue;
};

} // namespace Zav
