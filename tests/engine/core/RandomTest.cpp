/*
 * Checks that Random repeats its numbers exactly for a seed or a stored state and draws its
 * results with the right frequency, and that the two rounding functions treat halves as their
 * names say. The sequence tests compare fixed numbers, so a change to the generator, to the way it
 * reduces a number to a range or to Shuffle makes them fail.
 */
#include "engine/core/Random.h"

#include "engine/core/Error.h"
#include "engine/core/Rounding.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// Stored states and seeds must mean the same tomorrow and on every machine.
TEST(RandomTest, ASeedAlwaysGeneratesTheSameNumbers) {
    Random random(2026);
    EXPECT_EQ(random.Int(0, 1000), 371);
    std::vector<int> list = {1, 2, 3, 4, 5, 6, 7};
    random.Shuffle(list);
    EXPECT_THAT(list, ElementsAre(4, 5, 2, 1, 3, 7, 6));

    // The start of the sequence that the authors of the generator publish for this state.
    random.SetState({1, 2, 3, 4});
    // Float uses the upper 24 bits and divides by their largest value, so both 0 and 1 can occur:
    // 11520 >> 8 is 45, which gives 45 / 16777215.
    for (uint32_t published : {11520u, 0u, 5927040u, 70819200u, 2031721883u, 1637235492u, 1287239034u, 3734860849u})
        EXPECT_EQ(random.Float(), float(published >> 8) / 0xFFFFFF);
}

TEST(RandomTest, ContinuesFromAStoredState) {
    // The seeds differ, so the sequences agree only if the state replaces everything that the
    // other one had.
    Random random(1), other(2);
    random.Int(0, 10);
    other.SetState(random.State());
    for (int i = 0; i < 10; ++i)
        EXPECT_EQ(random.Int(0, 1000), other.Int(0, 1000));

    // An uninitialized state must work, too.
    random.SetState({});
    EXPECT_NE(random.Int(0, 1 << 30), random.Int(0, 1 << 30));
}

TEST(RandomTest, DrawsEveryResultAsOftenAsItShould) {
    constexpr int Draws = 60'000;
    Random random(7);
    std::array<int, 6> counts{};
    const int weights[] = {0, 3, 0, 1, -5, 2};
    std::array<int, 6> weighted{};
    double sum = 0;
    for (int i = 0; i < Draws; ++i) {
        // The results are -3 to 2; at() would throw if the upper bound 3 were drawn.
        ++counts.at(size_t(random.Int(-3, 3) + 3));
        ++weighted.at(random.WeightedIndex(weights));
        float value = random.Float(-10, 10);
        ASSERT_TRUE(value >= -10 && value <= 10);
        sum += value;
    }
    for (int count : counts)
        EXPECT_NEAR(count, Draws / 6, 500);
    // The positive weights add up to 6, so a weight of 3 is due 30,000 of the 60,000 draws. Zero
    // and negative weights have no tolerance: they must not be drawn at all.
    for (size_t i = 0; i < 6; ++i)
        EXPECT_NEAR(weighted[i], Draws / 6 * std::max(weights[i], 0), weights[i] > 0 ? 600 : 0);
    EXPECT_NEAR(sum / Draws, 0, 0.15);
    // Without a positive weight there is nothing to choose from.
    EXPECT_THROW(random.WeightedIndex({}), Error);
    EXPECT_THROW(random.WeightedIndex(std::array{0, 0}), Error);
    EXPECT_EQ(random.Int(5, 5), 5);
    // The width of this range does not fit into an int.
    EXPECT_NO_THROW(random.Int(INT_MIN, INT_MAX));
}

TEST(RoundingTest, RoundsHalvesToEvenOrAwayFromZero) {
    struct {
        double value;
        int decimals;
        double toEven, awayFromZero;
    } cases[] = {
        {2.5, 0, 2, 3},      {3.5, 0, 4, 4},           {-2.5, 0, -2, -3},
        {0.25, 1, 0.2, 0.3}, {0.75, 1, 0.8, 0.8},      {0.35f, 1, 0.3, 0.3}, // the float next to 0.35 lies below it
        {-1.005, 1, -1, -1}, {1e300, 5, 1e300, 1e300}, {0.1, 15, 0.1, 0.1},
    };
    // The results are compared exactly, so 1e300, which has no fraction, must come back unchanged.
    for (auto& [value, decimals, toEven, awayFromZero] : cases) {
        EXPECT_EQ(RoundHalfToEven(value, decimals), toEven) << value;
        EXPECT_EQ(RoundHalfAwayFromZero(value, decimals), awayFromZero) << value;
    }
}

} // namespace
