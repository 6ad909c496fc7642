#include "shared/events/Enums.h"

#include "framework/helpers/EnumHelper.h"
#include "shared/live/Enums.h"
#include "shared/outgame/Enums.h"
#include "shared/player/Enums.h"

#include <gtest/gtest.h>

using namespace Shared;
using Zarodor::Helpers::EnumHelper;

namespace {

// These numbers are used in stored tables and on the wire. A member added in the middle would change those after it.
TEST(EnumsTest, ValuesNeverChange) {
    EXPECT_EQ(int(ApiStatusCode::NewDeliveryArrived), 208);
    EXPECT_EQ(int(ApiStatusCode::TargetFriendLimitExceed), 226);
    EXPECT_EQ(int(ApiStatusCode::FriendNotFound), 230);
    EXPECT_EQ(int(ApiStatusCode::TransferSameAccountDenied), 406);
    EXPECT_EQ(int(TutorialActionType::BeginnerMissionRewardV2), 1020);
    EXPECT_EQ(int(Evaluation::Miss), 5);
    EXPECT_EQ(int(NoteType::Slide), 9);
    EXPECT_EQ(int(PokerHandCategory::HighCard), 9);
    EXPECT_EQ(int(MissionCategory::FESTIVAL3), 103);
    EXPECT_EQ(ToText(ClearRank::AssistFullCombo), "AssistFullCombo");
    EXPECT_EQ(EnumHelper::GetName(ClearRank::AssistFullCombo), "Assisted\nFull Combo");
}

} // namespace
