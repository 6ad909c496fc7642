#pragma once
#include "client/ui/notifications/LocalNotification.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Schedules reminders whenever the game goes to the background or quits, and cancels them when it returns. So none
/// fires while the game is open, and none rests on old state.
class LocalNotificationManager : public Component {
  public:
    static constexpr int MaxOtherNotificationCount = 3;          ///< birthdays besides the navigator's
    static constexpr int MaxQuestBeforeEndNotificationCount = 3; ///< deadlines for each reset type

    /// Creates the manager, which lives as long as the application.
    static LocalNotificationManager& Create();
    static LocalNotification& Instance() { return *_instance->_localNotification; }

    void RegisterNotifications();
    /// Does nothing for a time that is not in the future, or when the player's settings rule the reminder out.
    void RegisterNotification(LocalNotificationKind kind, int elapsedTime, const LocalNotificationSaveData& saveData);

    void Awake() override;

  private:
    Task<> InitializeAsync();

    static inline Ptr<LocalNotificationManager> _instance;
    std::unique_ptr<LocalNotification> _localNotification;
    bool _isInitialized = false; ///< the permission request has ended
};

} // namespace Zav
