#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "framework/scene/IModule.h"
#include "shared/masters/MissionMasters.h"

#include <deque>

namespace Zav {

class MissionCompletedView;

/// The banners for completed missions, shown one at a time above any screen.
class MissionCompletedModule : public Zarodor::Scene::ModuleBase {
  public:
    /// Marker base for screens that delay the banners until they are closed, such as the gacha screens.
    struct DelaysMissionBanners {
        virtual ~DelaysMissionBanners() = default;
    };

    /// Adds the ids reported by a response. Those with the default notify type are released at once.
    static void Play(const std::vector<int>& clearedMissions, const std::vector<int>& clearedAchievements,
                     const std::vector<int>& clearedCharacterMissions);
    /// Releases the missions of a notify type, after their screen has shown the result.
    static void NotifyRefType(AchievementNotifyType type);
    /// Removes the released banners that have not been shown yet.
    static void ClearNotify() { _showQueue->clear(); }
    /// Whether all released banners have been shown.
    static bool IsDisplayed();

    DECLARE_FIELDS

  private:
    using Detail = std::shared_ptr<const IMissionDetail>;

    static Task<> DisplayAsync();
    Task<> ShowNextAsync();

    Ptr<MissionCompletedView> _view;

    static inline PerLogin<std::vector<Detail>> _clearedItems;                     ///< not yet released
    static inline PerLogin<std::deque<std::pair<std::string, Detail>>> _showQueue; ///< each with the name of its group
};

} // namespace Zav
