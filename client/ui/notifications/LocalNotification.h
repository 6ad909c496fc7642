#pragma once
#include "client/data/saves/LocalNotificationSaveData.h"
#include "engine/core/Task.h"

namespace Shared {
struct Card;
}

namespace Zav {

/// The texts and icons of one kind of reminder.
struct LocalNotificationObject {
    std::string Kind; ///< the name of a `LocalNotificationKind`
    std::string OptionName, Title, Message, ChannelName, ChannelDescription, SmallIcon, LargeIcon;

    const std::string& Id() const { return Kind; }
    int IntId() const { return int(ParseEnum<LocalNotificationKind>(Kind).value()); }

    FIELDS(Kind, OptionName, Title, Message, ChannelName, ChannelDescription, SmallIcon, LargeIcon)
};

/// The card whose character voices the reminders; null before login, or when the player uses no navigation card.
std::shared_ptr<Card> GetNavigatorCard();

/// Base of the back ends that schedule reminders. Their definitions are in `settings/LocalNotificationObjects`.
class LocalNotification {
  public:
    struct Content {
        std::string text, largeIcon, iconPath;
    };

    virtual ~LocalNotification() = default;

    /// Schedules a kind to fire in so many seconds, replacing an earlier reminder of that kind.
    void Add(LocalNotificationKind kind, int elapsedTime) { Add(_notifications.at(kind), elapsedTime); }
    void Remove(LocalNotificationKind kind) { Remove(_notifications.at(kind)); }
    /// The navigator's own words and icon where it has some, else those of the definition.
    static Content GetOverwriteNotificationData(const LocalNotificationObject& notification);

    virtual Task<> RequestNotificationPermissionAsync() = 0;
    virtual void Add(const LocalNotificationObject& notification, int elapsedTime) = 0;
    virtual void Remove(const LocalNotificationObject& notification) = 0;
    virtual void RemoveAll() = 0;

  protected:
    LocalNotification();

    std::map<LocalNotificationKind, LocalNotificationObject> _notifications;
};

/// Schedules reminders with the device.
class AndroidLocalNotification final : public LocalNotification {
  public:
    /// Replaces the device's channels with one for each kind.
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
