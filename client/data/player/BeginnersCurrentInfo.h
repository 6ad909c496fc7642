#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/MissionMasters.h"
#include "shared/outgame/Missions.h"

namespace Zav {

/// A new player's progress through the beginner missions. `Player` holds the instance.
class BeginnersCurrentInfo : public Retained {
  public:
    /// By group; empty until first requested.
    std::optional<OrderedMap<int, MissionGroupState>> TutorialMissionGroupInfo;
    std::vector<int> ShownNavigations;
    /// From the home screen's data.
    bool IsOffered = false;

    /// Queries the server unless the cached groups are still in term.
    Task<> UpdateGroupInfoAsync();
    /// The first mission that is not achieved; 0 when there is none.
    Task<int> GetNextMissionIdAsync();
    /// The first mission whose reward has not been collected; 0 when there is none.
    Task<int> GetNextUnrewardedMissionIdAsync();
    Task<bool> IsNextMissionAsync(int missionDetailId);
    Task<bool> IsTutorialMissionCompleteAsync(int missionDetailId);

    /// Always queries the server. All who ask meanwhile share that call.
    Task<> UpdateTutorialCurrentInfoAsync();

    /// The available missions, in the order in which players do them.
    static std::vector<MissionDetailMaster::Row> GetTrack();
    /// According to the latest query.
    AchieveState StateOf(int missionDetailId) const;

  private:
    int FindFirst(bool isUnrewardedEnough) const;

    std::optional<Completion<>> _query; ///< the latest
};

} // namespace Zav
