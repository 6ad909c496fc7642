#include "shared/events/EventPoints.h"

#include "tests/shared/TableTest.h"

using namespace Shared;

using EventPointsTest = TableTest;

TEST_F(EventPointsTest, BonusesAndVoltageRaiseEverythingButTheMemberMatch) {
    const std::vector<EventPointDetail> lines{{"Score", 10'000}, {"Combo", 2'000}, {"Member Match", 500}};
    struct Case {
        EventPointFactors factors;
        int parameterBonus, points;
    };
    for (const auto& [factors, parameterBonus, points] : {
             Case{{}, 0, 12'500},
             {{.TimeCoefficient = 1.5f}, 0, 17'500},
             {{.CardPercent = 30}, 0, 16'100},
             {{.Multiplier = 2}, 100, 24'700},
             {{.TimeCoefficient = 1.5f, .CardPercent = 30, .Multiplier = 2}, 100, 44'900},
             {{.Multiplier = 3, .BonusTimeRate = 1500}, 0, 54'750},
             {{.Multiplier = INT_MAX}, 0, INT_MAX},
         })
        EXPECT_EQ(CountEventPoints(lines, parameterBonus, factors).Total(), points);
}
