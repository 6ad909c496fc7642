#pragma once
#include "client/data/saves/LocalNotificationSaveData.h"
#include "engine/core/Task.h"

namespace Shared {
struct Card;
}

namespace Zav {

/// The texts and icons for one kind of reminder.
struct LocalNotificationObject {
    std::string Kind; ///< the name of a `LocalNotificationKind`
    std::string Title, Message, ChannelName, ChannelDescription, SmallIcon, LargeIcon;

    const std::string& Id() const { return Kind; }
    int IntId() const { return int(ParseEnum<LocalNotificationKind>(Kind).value()); }

    FIELDS(Kind, Title, Message, ChannelName, ChannelDescription, SmallIcon, LargeIcon)
};

/// The card whose character speaks in the reminders; null before login, or when the player uses no navigation card.
std::shared_ptr<Card> GetNavigatorCard();

/// Base of the platform back ends that schedule reminders. The definitions are in `settings/LocalNotificationObjects`.
class LocalNotification {
  public:
    struct Content {
        std::string text, largeIcon, iconPath;
    };

    virtual ~LocalNotification() = default;

    /// Schedules a reminder in `elapsedTime` seconds, replacing an earlier one of the same kind.
    void Add(LocalNotificationKind kind, int elapsedTime) { Add(_notifications.at(kind), elapsedTime); }
    void Remove(LocalNotificationKind kind) { Remove(_notifications.at(kind)); }
    /// The text and icon for the character of the navigation card if available, otherwise those of the definition.
    static Content GetOverwriteNotificationData(const LocalNotificationObject& notification);

    virtual Task<> RequestNotificationPermissionAsync() = 0;
    virtual void Add(const LocalNotificationObject& notification, int elapsedTime) = 0;
    virtual void Remove(const LocalNotificationObject& notification) = 0;
    virtual void RemoveAll() = 0;

  protected:
    LocalNotification();

    std::map<LocalNotificationKind, LocalNotificationObject> _notifications;
};

/// Schedules reminders on the device.
class AndroidLocalNotification final : public LocalNotification {
  public:
    /// Creates a notification channel for each kind, replacing the existing ones.
    AndroidLocalNotification();

    static void RegisterChannel(const LocalNotificationObject& notification);

    using LocalNotification::Add, LocalNotification::Remove;
    Task<> RequestNotificationPermissionAsync() override;
    void Add(const LocalNotificationObject& notification, int elapsedTime) override;
    void Remove(const LocalNotificationObject& notification) override;
    void RemoveAll() override;
};

/// Schedules nothing.
class MockLocalNotification final : public LocalNotification {
  public:
    using LocalNotification::Add, LocalNotification::Remove;
    Task<> RequestNotificationPermissionAsync() override { return Done(); }
    void Add(const LocalNotificationObject&, int) override {}
    void Remove(const LocalNotificationObject&) override {}
    void RemoveAll() override {}
};

} // namespace Zav
