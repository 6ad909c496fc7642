#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/Notices.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "framework/scene/SceneManager.h"
#include "shared/services/INotificationService.h"

namespace Zav {

/// Passes the notices in responses to the banners, and requests a push message when it is due.
class NoticeReceiver : public Component {
  public:
    void Awake() override {
        OnResponseNotices().Subscribe([](const ResponseNotices& notices) { Receive(notices); }).AddTo(*this);
    }

    void Update() override {
        // Not during a live, because a call briefly blocks input.
        if (!*_nextPushTime || DateTimeHelper::Now() < **_nextPushTime || RemoteNotificationManager::IsStopped() ||
            Zarodor::Scene::SceneManager::IsLoading())
            return;
        _nextPushTime.Reset();
        ApiClient::Create<INotificationService>().GetPushNotificationSchedulesAsync().Forget();
    }

  private:
    static void Receive(const ResponseNotices& notices) {
        _nextPushTime = notices.NextPushTime;
        for (const auto& message : notices.PushMessages)
            RemoteNotificationManager::OnNotificationWillShow({message.Title, message.Body});
        MissionCompletedModule::Play(notices.ClearedMissions, notices.ClearedAchievements,
                                     notices.ClearedCharacterMissions);
    }

    static inline PerLogin<std::optional<DateTime>> _nextPushTime;
};

} // namespace Zav

COMPONENT(Zav::NoticeReceiver)
