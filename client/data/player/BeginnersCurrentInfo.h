#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/outgame/Missions.h"

namespace Zav {

/// How far a new player is on the way that the beginner missions lead. There is one, see `Player`.
class BeginnersCurrentInfo : public Retained {
  public:
    /// By group; none until it was asked for.
    std::optional<OrderedMap<int, MissionGroupState>> TutorialMissionGroupInfo;
    std::vector<int> ShownNavigations;
    /// What the home screen's data says.
    bool IsOffered = false;

    /// Asks the server unless the groups that are known are still in force.
    Task<> UpdateGroupInfoAsync();
    /// The first mission that is not reached; 0 when there is none.
    Task<int> GetNextMissionIdAsync();
    /// The first one whose reward waits or is still to be earned; 0 when there is none.
    Task<int> GetNextUnrewardedMissionIdAsync();
    Task<bool> IsNextMissionAsync(int missionDetailId);
    Task<bool> IsTutorialMissionCompleteAsync(int missionDetailId);

    /// Asks the server in any case.
    Task<> UpdateTutorialCurrentInfoAsync();

  private:
    AchieveState StateOf(int missionDetailId) const;
    int FindFirst(bool isUnrewardedEnough) const;
};

} // namespace Zav
