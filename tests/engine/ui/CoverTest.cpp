/*
 * Checks that a cover stops taps except where one of its holes lies. A large button lies behind
 * it, and GoesThrough taps a point and tells whether that button was clicked.
 */
#include "engine/ui/Cover.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/ui/controls/Button.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;

namespace {

class CoverTest : public InterfaceTest {
  protected:
    CoverTest() {
        behind.OnClick().Subscribe([this] { ++clicks; });
    }

    // The count starts anew, so each call judges its own tap alone.
    bool GoesThrough(Vector2 position) {
        clicks = 0;
        Tap(position);
        return clicks == 1;
    }

    Button& behind = Make<Button>("behind", {0, 0, 1000, 1000});
    // Declared before the cover and the hole because both are made as its children.
    RectTransform& guide = Add("guide", {0, 0, 1000, 1000});
    Cover& cover = Add("cover", {0, 0, 1000, 1000}, &guide).gameObject().AddComponent<Cover>();
    CoverHole& hole = Add("hole", {200, 300, 100, 50}, &guide).gameObject().AddComponent<CoverHole>();
    int clicks = 0;
};

TEST_F(CoverTest, TouchesGoThroughItsHolesWhereverTheseAre) {
    EXPECT_TRUE(GoesThrough({250, 325}));
    EXPECT_FALSE(GoesThrough({190, 325}));
    hole.transform().SetLocalPosition(hole.transform().LocalPosition() + Vector3(100, 0));
    EXPECT_FALSE(GoesThrough({250, 325}));
    EXPECT_TRUE(GoesThrough({350, 325}));

    auto& second = Copy(hole, &guide);
    second.transform().SetLocalPosition({700, 700});
    EXPECT_TRUE(GoesThrough({750, 725}));
    second.gameObject().Destroy();
    EXPECT_FALSE(GoesThrough({750, 725}));
}

TEST_F(CoverTest, AHoleMayBeSlanted) {
    // Only the edge at y = 350 moves, by 50. At y = 345 the hole therefore reaches from 245 to
    // 345, which leaves out 210 and takes in 340.
    hole.SetCornerOffsets({Vector2{0, 0}, {50, 0}, {50, 0}, {0, 0}});
    EXPECT_TRUE(GoesThrough({210, 302}));
    EXPECT_FALSE(GoesThrough({210, 345}));
    EXPECT_TRUE(GoesThrough({340, 345}));
}

TEST_F(CoverTest, AHoleMayBeRound) {
    // The radius is more than half the height of 50. Points 3 away from two sides are cut off,
    // those near just one side are not.
    hole.SetCornerRadius(40);
    EXPECT_FALSE(GoesThrough({203, 303}));
    EXPECT_FALSE(GoesThrough({297, 347}));
    EXPECT_TRUE(GoesThrough({203, 325}));
    EXPECT_TRUE(GoesThrough({250, 303}));
}

TEST_F(CoverTest, HolesOfOthersAreNotItsOwn) {
    Add("elsewhere", {500, 500, 100, 100}, &behind).gameObject().AddComponent<CoverHole>();
    EXPECT_FALSE(GoesThrough({550, 550}));
}

} // namespace
