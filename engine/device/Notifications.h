#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Task.h"

#include <string>
#include <vector>

namespace engine {

/// A kind of notification, which the player can switch off in the device's settings.
struct NotificationChannel {
    std::string id;
    std::string name, description;
};

struct Notification {
    int id = 0;
    std::string channel;
    std::string title, text;
    std::string smallIcon, largeIcon;
    DateTime time; ///< UTC, by the device's clock
};

/// Scheduled local notifications. They are kept in memory, so the desktop shows only those that become due while the
/// program runs.
class Notifications {
  public:
    enum class Status { None, Scheduled, Delivered };

    /// Requests permission and completes with the answer. On a desktop computer it completes immediately.
    static Task<> RequestPermission() { return Done(); }

    /// Replaces the channel of the same id.
    static void AddChannel(NotificationChannel channel);
    static void DeleteChannels();
    static const std::vector<NotificationChannel>& Channels();

    /// Replaces the notification of the same id.
    static void Schedule(Notification notification);
    static void Cancel(int id);
    static void CancelAll();
    static Status StatusOf(int id);
    static const std::vector<Notification>& All();

    /// Shows what has become due. Only the application calls this.
    static void Update();
};

} // namespace engine
