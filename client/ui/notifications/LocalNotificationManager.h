#pragma once
#include "client/ui/notifications/LocalNotification.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Schedules reminders when the game goes to the background or quits, and cancels them when it returns. So no reminder
/// appears while the game is open, and none is based on outdated data.
class LocalNotificationManager : public Component {
  public:
    static constexpr int MaxOtherNotificationCount = 3; ///< birthdays besides that of the navigation card's character
    static constexpr int MaxQuestBeforeEndNotificationCount = 3; ///< deadlines for each reset type

    /// Creates the manager, which exists as long as the application.
    static LocalNotificationManager& Create();
    static LocalNotification& Instance() { return *_instance->_localNotification; }

    void RegisterNotifications();
    /// Ignores times that are not in the future, and reminders that the player has disabled.
    void RegisterNotification(LocalNotificationKind kind, int elapsedTime, const LocalNotificationSaveData& saveData);

    void Awake() override;

  private:
    Task<> InitializeAsync();

    static inline Ptr<LocalNotificationManager> _instance;
    std::unique_ptr<LocalNotification> _localNotification;
    bool _isInitialized = false; ///< whether the permission request has completed
};

} // namespace Zav
