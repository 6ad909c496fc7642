/*
 * Checks how a stored amount of stamina grows with time, and which items restore it. The fixture
 * fills three small tables, and each test changes the player and then asks a manager that stands
 * some seconds after the moment of storing. Amounts are worked out from the stored pair of time
 * and value, so no test has to wait.
 */
#include "shared/player/StaminaManager.h"

#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/StaminaMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserResponse.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;
using testing::Pair;

namespace {

using enum StaminaCategory;

class StaminaManagerTest : public TableTest {
  protected:
    StaminaManagerTest() {
        // Voltage gains a point per 60 seconds up to 10. A recovery time of 0 means that RavePoint
        // does not grow with time.
        Fill<StaminaMaster>(R"([{"Category": "Voltage", "MaxCount": 10, "RecoverySeconds": 60},
                                {"Category": "RavePoint", "MaxCount": 5, "RecoverySeconds": 0}])");
        // SugorokuPoint has no row in the stamina table and takes its cap and pace from these
        // common values. Item 53 is listed for auto loop lives but has no stock row.
        Fill<CommonValueMaster>(R"([{"Type": "SugorokuPointMaxCount", "Value": 30},
                                    {"Type": "SugorokuPointRecoverySeconds", "Value": 100},
                                    {"Type": "AutoLoopLiveRecoveryItemIds", "IntValues": [51, 52, 53]}])");
        Fill<StockMaster>(R"([{"Id": 51, "Category": "VoltageRecovery", "RecoveryAmount": 10},
                              {"Id": 52, "Category": "VoltageRecovery", "RecoveryAmount": 3},
                              {"Id": 60, "Category": "RavePointRecovery"}])");
    }

    // Built anew for each question, so a test sets up the player first.
    StaminaManager After(double seconds) const { return {player, stored.AddSeconds(seconds)}; }

    const DateTime stored{2026, 4, 1};
    UserResponse player;
};

TEST_F(StaminaManagerTest, RecoversUpToItsCap) {
    struct Case {
        StaminaCategory category;
        int value;
        double seconds;
        int now;
        double full; ///< seconds until then
    };
    // Only whole periods count for the value, but the time to the cap is exact: from 3, seven
    // points take 420 seconds, of which 360.1 remain after 59.9. An amount above the cap, such as
    // 25, is kept and does not grow. A clock 600 seconds before the stored time takes nothing away
    // and only lengthens the wait, to 420 + 600 = 1020.
    for (Case test : {Case{Voltage, 3, 59.9, 3, 360.1},
                      {Voltage, 3, 60, 4, 360},
                      {Voltage, 3, 1e9, 10, 0},
                      {Voltage, 10, 600, 10, 0},
                      {Voltage, 25, 600, 25, 0},
                      {Voltage, 3, -600, 3, 1020},
                      {SugorokuPoint, 28, 100, 29, 100},
                      {RavePoint, 2, 1000, 2, 0}}) {
        SCOPED_TRACE(Format("{0} {1} after {2}", test.category, test.value, test.seconds));
        player.Staminas[test.category] = {stored, test.value};
        EXPECT_EQ(After(test.seconds).GetCurrentValue(test.category), test.now);
        EXPECT_EQ(After(test.seconds).GetMaxRecoveryTime(test.category), TimeSpan::FromSeconds(test.full));
    }
}

TEST_F(StaminaManagerTest, APlayerWithoutItHasNone) {
    // Without a stored entry there is nothing to recover from, even though 1000 seconds are enough
    // for more than ten points.
    EXPECT_TRUE(After(1000).IsEmpty(Voltage));
    EXPECT_EQ(After(1000).GetMaxRecoveryTime(Voltage), TimeSpan());
}

TEST_F(StaminaManagerTest, ItemsRestoreTheirOwnKind) {
    player.Stocks() = {{52, 4}, {51, 0}, {60, 2}, {99, 1}};
    // Item 51 is left out because the player has none, 60 because it restores another kind, and 99
    // because no stock row describes it.
    EXPECT_THAT(After(0).GetRecoveryItems(Voltage), ElementsAre(Pair(52, 4)));
    EXPECT_THAT(After(0).GetRecoveryItems(RavePoint), ElementsAre(Pair(60, 2)));
    // Asks the table alone, so item 51 counts here although the player owns none.
    EXPECT_EQ(StaminaManager::GetRecoveryItemMasters(Voltage).size(), 2u);
    // Four of item 52 at 3 points each are added to the 5 given. The result of 17 is not cut to
    // the cap of 10.
    EXPECT_EQ(After(0).GetAutoLoopRecoveryVoltage(5), 5 + 4 * 3);
}

} // namespace
