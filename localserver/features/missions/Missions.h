#pragma once
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Player.h"
#include "shared/masters/MissionMasters.h"
#include "shared/outgame/Missions.h"

namespace LocalServer {

/// Asks whether a group of missions is meant for the player. It is, unless a listener says otherwise.
struct MissionGroupOffered {
    const MissionGroupMaster& group;
    bool& isOffered;
};

/// Emitted while the unclaimed rewards are counted by category. Listeners add their own.
struct MissionBadgesCounted {
    OrderedMap<MissionCategory, int>& badges;
};

/// The number of unclaimed rewards by category.
OrderedMap<MissionCategory, int> GetMissionBadges(Player& player);

/// The player's progress in the groups of a category that are in term.
OrderedMap<int, MissionGroupState> GetMissionStates(Player& player, MissionCategory category);

/// Marks a mission as reached and its reward as received, for accounts that begin with some progress.
void CompleteMission(Player& player, int missionId);

/// The achievements that belong to a kind of event and that the player has reached, in their order.
std::vector<int> GetReachedAchievements(Player& player, EventType eventType);

/// Missions that were completed since the last response. Each response reports and clears them.
struct MissionNews {
    static constexpr std::string_view Key = "MissionNews";

    std::vector<int> missions, achievements, characterMissions;

    FIELDS(missions, achievements, characterMissions)
};

/// Progress towards one condition.
struct MissionEntry {
    int value = 0;
    AchieveState state = AchieveState::None;
    bool isAnnounced = false;

    /// Returns whether it was reached just now. What the player gets back can open it again, until its reward is
    /// received.
    bool Count(const PlayerAction& action, int goal) {
        const int64_t sum = action.isRecord ? std::max<int64_t>(value, action.amount) : value + action.amount;
        value = int(std::clamp<int64_t>(sum, state == AchieveState::Completed ? goal : 0, INT_MAX));
        if (state == AchieveState::JustComplete && value < goal && action.amount < 0)
            *this = {.value = value};
        if (state != AchieveState::None || value < goal)
            return false;
        state = AchieveState::JustComplete;
        return true;
    }

    FIELDS(value, state, isAnnounced)
};

inline bool Matches(const IMissionDetail& mission, const PlayerAction& action) {
    return mission.ConditionId == int(action.condition) &&
           (mission.ConditionValues.size() < 2 || mission.ConditionValues[1] == action.subject);
}

} // namespace LocalServer
