/*
 * Compares the missions that invited players have reached, as their inviter sees them. Missions
 * with the same condition count the same thing towards different goals, so their values have to
 * fit one common count. A veteran is created because the list of invited players must not be
 * empty.
 */
#include "shared/masters/MissionMasters.h"
#include "shared/services/IMissionService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

using InvitationsTest = SampleServerTest;

TEST_F(InvitationsTest, MissionsThatCountTheSameAgreeAboutAnInvitedPlayer) {
    server->SetVeteran(true);
    CreateUser();
    const IMissionService missions{client};
    const auto invitees = Run(missions.GetInvitedUsersListAsync(1));
    ASSERT_FALSE(invitees.empty());
    for (const auto& invitee : invitees) {
        std::map<int, std::map<int, int>> values; // by condition and goal
        for (const auto& [groupId, group] : Run(missions.GetInviteeUserMissionProgressAsync(invitee.Profile->Id)))
            for (const auto& [panelId, panel] : group.Panels)
                for (const auto& [id, state] : panel.Values) {
                    const auto mission = MissionDetailMaster::Get(id);
                    values[mission->ConditionId][mission->ConditionValue()] = state.Value;
                }
        // The goals are sorted, so the last entry has the largest goal and the value closest to
        // the real count. With goals of 5, 10 and 20 and a count of 12, the values must be 5, 10
        // and 12.
        for (const auto& [condition, byGoal] : values)
            for (const auto& [goal, value] : byGoal)
                EXPECT_EQ(value, std::min(goal, byGoal.rbegin()->second)) << invitee.Profile->Nickname;
    }
}

} // namespace
