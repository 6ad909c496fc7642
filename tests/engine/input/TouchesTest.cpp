/*
 * Presses, moves and lifts simulated fingers through the static functions of Touches and compares,
 * as text, what the following frames show. A frame of the application turns the collected input
 * into phases, so each test feeds input first and then lets Frame run one. The first argument of
 * Press, Move and Release tells fingers apart for the sender; the text shows the small number that
 * Touches gave to the finger instead.
 */
#include "engine/input/Touches.h"

#include "engine/app/Application.h"
#include "engine/core/Time.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class TouchesTest : public testing::Test {
  protected:
    /// What one frame shows, such as "0 Began 10,20".
    std::string Frame() {
        application.RunFrame();
        std::string shown;
        for (const Touch& touch : Touches::All()) {
            // Holds even in the frame in which a touch begins, so a speed may be computed by
            // dividing by it.
            EXPECT_GT(touch.duration, 0);
            shown += (shown.empty() ? "" : "; ") + std::to_string(touch.id) + " " + ToText(touch.phase) + " " +
                     std::to_string(int(touch.position.x)) + "," + std::to_string(int(touch.position.y));
        }
        return shown;
    }

    Application application{{.headless = true}};
};

TEST_F(TouchesTest, ATapShorterThanAFrameSpansTwo) {
    Touches::Press(7, {10, 20});
    Touches::Release(7);
    EXPECT_EQ(Frame(), "0 Began 10,20");
    EXPECT_EQ(Frame(), "0 Ended 10,20");
    EXPECT_EQ(Frame(), "");
}

TEST_F(TouchesTest, AFlickShorterThanAFrameStillMoves) {
    Touches::Press(7, {10, 20});
    Touches::Move(7, {10, 90});
    Touches::Release(7);
    EXPECT_EQ(Frame(), "0 Began 10,20");
    EXPECT_EQ(Frame(), "0 Moved 10,90");
    EXPECT_EQ(Touches::All()[0].movement, Vector2(0, 70));
    EXPECT_EQ(Frame(), "0 Ended 10,90");
}

TEST_F(TouchesTest, ALongTouchEndsInTheFrameInWhichItWasLifted) {
    Touches::Press(7, {10, 20});
    Frame();
    Touches::Move(7, {20, 20});
    Touches::Move(7, {30, 20});
    // Two moves within one frame merge into the last place.
    EXPECT_EQ(Frame(), "0 Moved 30,20");
    EXPECT_EQ(Frame(), "0 Stationary 30,20");
    EXPECT_EQ(Touches::All()[0].movement, Vector2());
    Touches::Move(7, {40, 20});
    Touches::Release(7);
    EXPECT_EQ(Frame(), "0 Ended 40,20");
}

TEST_F(TouchesTest, FingersTakeTheLowestFreeNumberAndKeepIt) {
    Touches::Press(100, {1, 0});
    Touches::Press(200, {2, 0});
    EXPECT_EQ(Frame(), "0 Began 1,0; 1 Began 2,0");
    Touches::Release(100);
    Frame();
    Touches::Press(300, {3, 0});
    // Number 0 is free again and goes to the third finger, yet the list stays in order of arrival,
    // so 1 comes first.
    EXPECT_EQ(Frame(), "1 Stationary 2,0; 0 Began 3,0");
}

TEST_F(TouchesTest, TheSameKeyPressedAgainWithinAFrameIsTheSameFingerAgain) {
    Touches::Press(7, {1, 0});
    Touches::Release(7);
    Touches::Press(7, {2, 0});
    Touches::Release(7);
    EXPECT_EQ(Frame(), "0 Began 1,0");
    EXPECT_EQ(Frame(), "0 Ended 1,0");
    // The second tap waits until the first has shown its end, as a frame shows one phase of a
    // touch.
    EXPECT_EQ(Frame(), "0 Began 2,0");
    EXPECT_EQ(Frame(), "0 Ended 2,0");
}

TEST_F(TouchesTest, EveryTouchEndsWhenTheWindowLosesTheFocus) {
    Touches::Press(1, {1, 0});
    Frame();
    Touches::Press(2, {2, 0});
    Touches::CancelAll();
    EXPECT_EQ(Frame(), "0 Canceled 1,0"); // the game has not seen the second one begin
    EXPECT_TRUE(Touches::WentUp());
    Touches::Move(1, {5, 0});
    Touches::Release(1);
    EXPECT_EQ(Frame(), "");
}

} // namespace
