#pragma once
#include "shared/outgame/Enums.h"
#include "shared/player/Enums.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IMissionService : Interface {
    static constexpr std::string_view Name = "IMissionService";

    COMMAND(ReceiveDetailRewardAsync, Inventory(int detailId))
    COMMAND(ReceivePanelRewardAsync, Inventory(int panelId))
    METHOD(GetGroupsAllCompletedAsync, OrderedMap<int, bool>(std::vector<int> groupIds))
    /// The rewards that wait.
    METHOD(GetMissionNotRewardBadgesAsync, OrderedMap<MissionCategory, int>())

    COMMAND(ReceiveAchievementRewardAsync, Inventory(int achievementId))

    /// The rewards that wait, by character.
    METHOD(GetCharacterMissionNotRewardBadgesAsync, OrderedMap<int, int>())
    COMMAND(ReceiveCharacterMissionRewardAsync, Inventory(int missionId))

    COMMAND(CheckAndUpdateInviterMissionProgressAsync, void())

    // What only the client notices.
    QUIET_COMMAND(ProcessMissionAsync, void(std::vector<MissionTarget> targets))
    QUIET_COMMAND(ProcessTapCountOfMapObjectAsync, void(int achievementId, int totalCount))
    COMMAND(WatchedTolvetMovieAsync, void(int mapObjectMasterId))
};

} // namespace Shared
