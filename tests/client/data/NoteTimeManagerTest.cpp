/*
 * Checks how a list of speed changes, each a tick and a multiplier, turns time into scrolled
 * distance.
 */
#include "client/data/live/NoteTimeManager.h"

using namespace Zav;

namespace {

NoteTimeManager Make(std::initializer_list<std::pair<float, float>> speeds) {
    NoteTimeManager manager;
    for (auto [tick, multiplier] : speeds)
        manager.Add(tick, multiplier);
    return manager;
}

} // namespace

TEST(NoteTimeManagerTest, ScrollsAtTheSpeedOfEachPart) {
    // At 25 the parts add up to 10 + 5 + 10 = 25; after 40 the distance runs backwards.
    const auto manager = Make({{0, 1}, {10, 0.5f}, {20, 2}, {30, 0}, {40, -1}});
    const std::pair<float, float> cases[] = {{-1, 0},  {5, 5},   {10, 10}, {15, 12.5f}, {20, 15},
                                             {25, 25}, {30, 35}, {39, 35}, {40, 35},    {45, 30}};
    for (auto [time, scrolled] : cases)
        EXPECT_FLOAT_EQ(manager.GetTime(time), scrolled) << time;
}

TEST(NoteTimeManagerTest, FindsTheLastStopBefore) {
    // Speeds of 0 and below both count, strictly before the time asked for; 0 means none.
    const auto manager = Make({{0, 1}, {10, 0}, {12, 1}, {20, -1}, {21, 1}});
    EXPECT_EQ(manager.GetLastMinus(10), 0);
    EXPECT_EQ(manager.GetLastMinus(11), 10);
    EXPECT_EQ(manager.GetLastMinus(20), 10);
    EXPECT_EQ(manager.GetLastMinus(25), 20);
}

TEST(NoteTimeManagerTest, TrimsToTheLastNormalSpeed) {
    auto manager = Make({{0, 1}, {10, 2}, {20, 1}, {30, 0}});
    // Changes after the last speed of 1 are dropped, so 40 gives 10 + 20 + 20 = 50, and below a
    // plain 40.
    manager.Trim();
    EXPECT_FLOAT_EQ(manager.GetTime(40), 50);
    manager = Make({{0, 1}, {10, 2}, {20, 0.5f}});
    manager.Trim();
    EXPECT_FLOAT_EQ(manager.GetTime(40), 40);
}
