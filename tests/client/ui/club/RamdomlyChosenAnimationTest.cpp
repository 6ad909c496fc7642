/*
 * Checks that a chooser shows exactly one of its listed children in each frame and reaches all of
 * them in time, and that it runs without any list.
 */
#include "client/ui/club/RamdomlyChosenAnimation.h"

#include "tests/client/ui/ControlTest.h"

namespace Zav {
namespace {

using RamdomlyChosenAnimationTest = ControlTest;

TEST_F(RamdomlyChosenAnimationTest, ExactlyOneIsShown) {
    auto& chooser = Build<RamdomlyChosenAnimation>(R"(
Buoys
    @RamdomlyChosenAnimation  randomlyChosenAnimations=[A, B, C]
    A  off
        @Animation
    B
        @Animation
    C  off
        @Animation
)");
    // Collects the children seen over 60 frames. With even odds, the chance that one of three is
    // left out is about 3 * (2/3)^60, far below one in a billion.
    std::set<int> shown;
    for (int i = 0; i < 60; ++i) { // none of them has a clip, so every frame chooses again
        RunFrames(1);
        std::vector<int> active;
        for (int child = 0; child < 3; ++child)
            if (chooser.transform().Child(child).gameObject().IsActive())
                active.push_back(child);
        ASSERT_EQ(active.size(), 1u);
        shown.insert(active.front());
    }
    EXPECT_EQ(shown.size(), 3u);
}

TEST_F(RamdomlyChosenAnimationTest, NothingToChooseFromIsHarmless) {
    // Neither a list nor children are given; the frames must simply pass.
    Build<RamdomlyChosenAnimation>("Buoys\n    @RamdomlyChosenAnimation\n");
    RunFrames(3);
}

} // namespace
} // namespace Zav
