/*
 * Steps a wheel until it stops, checking its angle, speed and ticks on the way, and checks how
 * prize rates become positions on the wheel.
 */
#include "client/scenes/gacha/roulette/RouletteSpin.h"

#include "engine/core/Error.h"

#include <gtest/gtest.h>

namespace Zav {
namespace {

TEST(RouletteSpinTest, TheWheelStopsOnThePrizeWithoutPassingIt) {
    struct Case {
        float rate;
        float end;
        int ticks;
    };
    // The end is three full turns plus the rate's share of another: -1080 - 0.65 * 360 = -1314.
    for (const auto& [rate, end, ticks] : {Case{0, -1080, 35}, Case{0.5f, -1260, 41}, Case{0.65f, -1314, 43}}) {
        RouletteSpin spin(rate);
        int frames = 0, heard = 0;
        float fastest = 0, before = 0;
        while (spin.Step()) {
            heard += spin.HasTicked();
            fastest = std::max(fastest, before - spin.Angle());
            before = spin.Angle();
            ASSERT_GE(spin.Angle(), end);
            ASSERT_LT(++frames, 400);
        }
        EXPECT_NEAR(spin.Angle(), end, 0.01f);
        EXPECT_EQ(heard, ticks);
        EXPECT_NEAR(fastest, 7, 0.001f);
        EXPECT_GT(frames, 4.5f * 60);
    }
}

TEST(RouletteSpinTest, SectorsAreAsLargeAsTheirRates) {
    EXPECT_FLOAT_EQ(GetSectorPosition({10, 30, 60}, 0), 0);
    // Positions run from the middle of the first sector to the middle of the asked one: 0.70 -
    // 0.05 = 0.65.
    EXPECT_FLOAT_EQ(GetSectorPosition({10, 30, 60}, 2), 0.65f);
    // The sum of these rates does not fit in a 32-bit int.
    EXPECT_FLOAT_EQ(GetSectorPosition({2000000000, 2000000000}, 1), 0.5f);
    EXPECT_THROW(GetSectorPosition({10, 30}, 2), engine::Error);
    EXPECT_THROW(GetSectorPosition({0, 0}, 0), engine::Error);
}

} // namespace
} // namespace Zav
