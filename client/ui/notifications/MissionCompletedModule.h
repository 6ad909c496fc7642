#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "framework/scene/IModule.h"
#include "shared/masters/MissionMasters.h"

#include <deque>

namespace Zav {

class MissionCompletedView;

/// The banners that tell of completed missions, one at a time over any screen.
class MissionCompletedModule : public Zarodor::Scene::ModuleBase {
  public:
    /// Derive a screen from this marker to keep the banners away until it is left, as the gacha screens do.
    struct HoldsBannersBack {
        virtual ~HoldsBannersBack() = default;
    };

    /// Takes the ids that a response reports. Those of the default notify type are released at once.
    static void Play(const std::vector<int>& clearedMissions, const std::vector<int>& clearedAchievements,
                     const std::vector<int>& clearedCharacterMissions);
    /// Releases the missions of one notify type, once their screen has shown the result.
    static void NotifyRefType(AchievementNotifyType type);
    /// Drops the banners that are released but not yet shown.
    static void ClearNotify() { _showQueue->clear(); }
    /// Whether every released banner has come and gone.
    static bool IsDisplayed();

    DECLARE_FIELDS

  private:
    using Detail = std::shared_ptr<const IMissionDetail>;

    static Task<> DisplayAsync();
    Task<> ShowNextAsync();

    Ptr<MissionCompletedView> _view;

    static inline PerLogin<std::vector<Detail>> _clearedItems;                     ///< not yet released
    static inline PerLogin<std::deque<std::pair<std::string, Detail>>> _showQueue; ///< each with its group's name
};

} // namespace Zav
