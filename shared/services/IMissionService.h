/*
 * Reads the progress of missions, achievements, character missions and the invite campaign, and
 * claims their rewards. A claim for one id of a detail, panel, achievement or character mission
 * returns an Inventory; claims for a whole category, all achievements, a character or a unit
 * return response types of their own. Some progress is also reported by the client.
 */
#pragma once
#include "shared/outgame/Campaigns.h"
#include "shared/outgame/Enums.h"
#include "shared/outgame/Missions.h"
#include "shared/player/Enums.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

// The ids here are plain ints of many kinds, such as detail, panel, achievement, mission,
// character and unit, and the compiler cannot tell them apart. ReceiveCharacterMissionRewardAsync
// wants a mission id, for example, while ReceiveAllCharacterMissionRewardAsync wants a character
// id.
struct IMissionService : Interface {
    static constexpr std::string_view Name = "IMissionService";

    /// Marks the returned missions as seen.
    COMMAND(GetMissionDetailsAsync, MissionDetailStatusResponse(MissionCategory category))
    COMMAND(ReceiveDetailRewardAsync, Inventory(int detailId))
    COMMAND(ReceivePanelRewardAsync, Inventory(int panelId))
    COMMAND(ReceiveCategoryAllRewardsAsync, MissionCategoryReceiveResponse(MissionCategory category))
    METHOD(GetGroupsAllCompletedAsync, OrderedMap<int, bool>(std::vector<int> groupIds))
    /// The number of unclaimed rewards.
    METHOD(GetMissionNotRewardBadgesAsync, OrderedMap<MissionCategory, int>())

    /// Keyed by chain.
    METHOD(GetAchievementStatusAsync, OrderedMap<int, AchievementStatus>())
    COMMAND(ReceiveAchievementRewardAsync, Inventory(int achievementId))
    COMMAND(ReceiveAllAchievementReward2Async, AchievementRewardResponse())

    METHOD(GetCharacterMissionStatusAsync, OrderedMap<int, CharacterMissionStatus>(int characterId))
    /// The number of unclaimed rewards, by character.
    METHOD(GetCharacterMissionNotRewardBadgesAsync, OrderedMap<int, int>())
    COMMAND(ReceiveCharacterMissionRewardAsync, Inventory(int missionId))
    COMMAND(ReceiveAllCharacterMissionRewardAsync, CharacterMissionRewardResponse(int characterId))
    COMMAND(ReceiveAllCharacterMissionRewardPerUnitAsync, CharacterMissionRewardResponse(int unitId))

    METHOD(GetInviterUserAsync, InviteCampaignUserProfile(int64_t userId))
    METHOD(GetInvitedUsersListAsync, std::vector<InviteCampaignUserProfile>(int64_t userId))
    METHOD(GetInviteeUserMissionProgressAsync, OrderedMap<int, MissionGroupState>(int64_t userId))
    COMMAND(CheckAndUpdateInviterMissionProgressAsync, void())

    // Reports progress that only the client can detect.
    QUIET_COMMAND(ProcessMissionAsync, void(std::vector<MissionTarget> targets))
    QUIET_COMMAND(ProcessTapCountOfMapObjectAsync, void(int achievementId, int totalCount))
    COMMAND(WatchedTolvetMovieAsync, void(int mapObjectMasterId))
};

} // namespace Shared
