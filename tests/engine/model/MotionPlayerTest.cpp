/*
 * Drives a MotionPlayer by hand, without an application, and checks the poses and notifications it
 * produces. Step goes through one frame in the order the player needs: advance the time, apply the
 * motions to the pose, then publish what happened. The listeners write into one text, so a single
 * comparison covers both the order and the number of the reports. All motions come from the arm of
 * the fixture, apart from "wag".
 */
#include "engine/model/MotionPlayer.h"

#include "engine/model/SkeletonReader.h"
#include "tests/engine/model/FigureFixture.h"

using namespace engine;

namespace {

class MotionPlayerTest : public testing::Test {
  protected:
    MotionPlayerTest() {
        player.OnEnd().Subscribe([this](const MotionNotification& news) { told += news.motion->name + " ends; "; });
        player.OnEvent().Subscribe([this](const MotionNotification& news) { told += news.event->name + "; "; });
    }

    /// Advances the time. The first step shows the first frame of a new motion.
    void Step(float seconds) {
        player.Advance(seconds);
        player.Apply(pose);
        player.PublishEvents();
    }
    float Lower() const { return pose.bones[1].angle; }
    float Upper() const { return pose.bones[0].y; }

    // Has to stay in front of the player and the pose, which are initialised from it.
    std::shared_ptr<SkeletonData> data = MakeArm()->Data();
    MotionPlayer player{data};
    Pose pose = data->Rest();
    std::string told;
};

TEST_F(MotionPlayerTest, PosesAreThoseOfTheTime) {
    player.Play("bend");
    // The first step only shows time 0, so the times are 0, 0.5, 1 and 1.25, and the last is a
    // quarter of the way back: 67.5. The two steps beyond the end hold the last frame and report
    // the end once.
    const std::pair<float, float> steps[] = {{0.5f, 0}, {0.5f, 45}, {0.5f, 90}, {0.25f, 67.5f}, {5, 0}, {1, 0}};
    for (auto [seconds, angle] : steps) {
        Step(seconds);
        EXPECT_FLOAT_EQ(Lower(), angle);
    }
    EXPECT_EQ(told, "begin; bent; bend ends; ");
}

TEST_F(MotionPlayerTest, ALoopContinuesAndReportsEachRound) {
    player.Play("bend", 0, true);
    // The times are 0, 1.5, 2.5 and 4.5. With rounds of 2 seconds the last is 0.5 into the third
    // round, which gives 45 degrees, and this one step passes "bent", the end and a new "begin".
    for (float seconds : {0.f, 1.5f, 1.f, 2.f})
        Step(seconds);
    EXPECT_FLOAT_EQ(Lower(), 45);
    EXPECT_EQ(told, "begin; bent; bend ends; begin; bent; bend ends; begin; ");
}

TEST_F(MotionPlayerTest, TheNextMotionTakesOverWithoutAJump) {
    player.SetMixSeconds(0.4f);
    player.Play("bend");
    Step(0);
    Step(1);
    player.Play("lift");
    Step(0.1f); // the old motion continues during the cross-fade
    // The old motion has gone on to 1.1 seconds, where it has 81 degrees; the new one shows its
    // first frame and still has no weight.
    EXPECT_FLOAT_EQ(Lower(), 81);
    EXPECT_FLOAT_EQ(Upper(), 0);
    Step(0.2f);
    // After 0.2 of 0.4 seconds both count half: the old motion is at 1.3 seconds with 63 degrees,
    // and "lift" gives half of 40.
    EXPECT_FLOAT_EQ(Lower(), 63 / 2.f);
    EXPECT_FLOAT_EQ(Upper(), 20);

    // Also when it is interrupted half-way.
    player.Play("bend");
    Step(0);
    EXPECT_NEAR(Lower(), 63 / 2.f, 1e-3f);
    EXPECT_NEAR(Upper(), 20, 1e-3f);
    // Longer than the cross-fade of 0.4 seconds, so only "bend" is left, at 0.5 seconds, and the
    // upper bone is back at rest.
    Step(0.5f);
    EXPECT_FLOAT_EQ(Lower(), 45);
    EXPECT_FLOAT_EQ(Upper(), 0);
}

TEST_F(MotionPlayerTest, TheFirstMotionNeedsNoCrossFadeEvenIfItIsReplacedAtOnce) {
    player.SetMixSeconds(0.4f);
    player.Play("bend");
    player.Play("lift");
    Step(0);
    // "bend" was never shown, so there is nothing to fade from; with a cross-fade this would still
    // be 0.
    EXPECT_FLOAT_EQ(Upper(), 40);
}

TEST_F(MotionPlayerTest, HigherTracksOverrideOnlyTheirOwnBones) {
    // The number of a track decides, not the order of the calls, and it may be negative. "lift"
    // does not move the lower bone, so "bend" shows through from below.
    player.Play("lift", 3);
    player.Play("bend", -1);
    Step(0);
    Step(1);
    EXPECT_FLOAT_EQ(Lower(), 90);
    EXPECT_FLOAT_EQ(Upper(), 40);
    EXPECT_EQ(pose.slots[1].attachment, "fist");
}

TEST_F(MotionPlayerTest, QueuedMotionsBeginAfterTheEndOfTheOneBefore) {
    player.Play("bend", 0, true);
    Step(0);
    Step(3); // in its second round
    told = "";
    // A looping motion gives way at the end of its current round. It is at 3 seconds here, so
    // "lift" begins at 4, and "bend" half a second after the end of "lift".
    player.Queue("lift");
    player.Queue("bend", 0, false, 0.5f);
    Step(0.75f);
    EXPECT_FLOAT_EQ(Lower(), 22.5f);
    Step(0.5f); // a quarter beyond the end
    EXPECT_FLOAT_EQ(Upper(), 40);
    Step(1); // at its end, and before the delay is over
    EXPECT_FLOAT_EQ(Upper(), 40);
    Step(0.5f);
    // "lift" began a quarter of a second before and has now run 1.75 seconds: 1 for itself, 0.5 of
    // delay, and 0.25 for "bend", which gives 22.5 degrees.
    EXPECT_FLOAT_EQ(Lower(), 22.5f);
    EXPECT_EQ(told, "bend ends; lift ends; begin; ");
}

TEST_F(MotionPlayerTest, AnEndListenerMayPlayTheNextMotion) {
    int rounds = 0;
    // Runs inside PublishEvents, so the player has to cope with a new motion while it is still
    // reporting the end of the old one.
    player.OnEnd().Subscribe([&] { player.Play(++rounds % 2 ? "lift" : "bend"); });
    player.Play("bend");
    // The 7 seconds hold "bend" and "lift" twice, 2 + 1 seconds each time, and the rest stays
    // within the first second of a third "bend", before "bent".
    for (int i = 0; i < 70; ++i)
        Step(0.1f);
    EXPECT_EQ(told, "begin; bent; bend ends; lift ends; begin; bent; bend ends; lift ends; begin; ");
}

TEST_F(MotionPlayerTest, AnUnknownMotionChangesNothing) {
    player.Play("lift");
    EXPECT_THROW(player.Play("fly"), UnknownNameError);
    EXPECT_THROW(player.Queue("fly"), UnknownNameError);
    Step(0);
    EXPECT_FLOAT_EQ(Upper(), 40);
}

// Motion files are shared by figures of different build.
TEST_F(MotionPlayerTest, AMotionLeavesOutWhatAFigureLacks) {
    JsonReader text(
        R"({"bones": {"tail": {"x": [[0, 5]]}, "lower": {"scaleX": [[0, 3]]}}, "slots": {"hat": {"alpha": [[0, 0]]}, "hand": {"alpha": [[0, 0.25]]}}})");
    // Goes into the data that the player already holds, so Play finds the motion without a new
    // player.
    data->AddMotion(ReadMotion(text, "wag"));
    player.Play("wag");
    Step(0);
    EXPECT_FLOAT_EQ(pose.bones[1].scaleX, 3);
    EXPECT_FLOAT_EQ(pose.slots[1].color.a, 0.25f);
}

} // namespace
