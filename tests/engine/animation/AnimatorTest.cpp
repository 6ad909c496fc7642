/*
 * Tests how an animator picks, blends and leaves its states, frame by frame on the shared stage.
 * In the first two tests the clips put the part at a known x, so the position read back tells
 * which state is playing and how far it is. Flags and numbers are set between runs of frames. The
 * frame counts rely on frames of 1/60 s and on the first frame of a fresh controller showing time
 * 0.
 */
#include "engine/animation/Animator.h"

#include "tests/engine/animation/Stage.h"

using namespace engine;

namespace {

class AnimatorTest : public Stage {
  protected:
    /// Holds the part at a position for three frames.
    static std::shared_ptr<Clip> Hold(float x) {
        auto clip = std::make_shared<Clip>();
        // A lone key at time 0 spans no time, so the length is set apart from it.
        clip->SetLength(0.05f).Move({"part", "", "anchoredPosition.x", {Curve{{0, x}}}});
        return clip;
    }
    float X() { return part.rect().AnchoredPosition().x; }

    Animator& animator = object.AddComponent<Animator>();
};

TEST_F(AnimatorTest, FlagsAndNumbersChooseTheState) {
    auto controller = std::make_shared<AnimatorController>();
    controller->numbers = {{"count", 2}};
    // The way to Many carries a true that makes it wait for the end of the clip. A way without
    // conditions, as out of Many and Hit, is taken at the end as well. Hit also names Nowhere,
    // which is no state of this layer.
    controller->layers = {{.states = {{"Closed", Hold(1), 1, "", {{"Open", {{"isOpen"}}}}},
                                      {"Open",
                                       Hold(2),
                                       1,
                                       "",
                                       {{"Closed", {{"isOpen", NumberTest::Is, 0}}},
                                        {"Many", {{"count", NumberTest::Above, 4}}, 0, true}}},
                                      {"Many", Hold(3), 1, "", {{"Closed", {}}}},
                                      {"Hit", Hold(4), 1, "", {{"Closed", {}}, {"Nowhere", {}}}}},
                           .always = {{"Hit", {{"hit"}}}}}};
    animator.SetController(controller);
    Frames(9);
    EXPECT_EQ(animator.NormalizedTime(), 1);
    EXPECT_EQ(X(), 1);

    animator.SetFlag("isOpen", true);
    EXPECT_EQ(animator.NormalizedTime(), 0) << "in the next state, at once for whoever asks";
    // 5 is above 4, so the way to Many is open, while isOpen keeps the way to Closed shut.
    animator.SetNumber("count", 5);
    Frames(2);
    EXPECT_EQ(X(), 2) << "the other way waits for the end";
    Frames(3);
    EXPECT_EQ(X(), 3);
    // Cleared before Many ends, or Closed would lead straight on to Open again.
    animator.SetFlag("isOpen", false);
    Frames(4);
    EXPECT_EQ(X(), 1) << "at the end, without conditions";

    animator.SetFlag("hit", true);
    Frames(1);
    EXPECT_EQ(X(), 4) << "from any state";
    // While the flag is on, the way from any state still matches.
    animator.SetFlag("hit", false);
    Frames(9);
    EXPECT_EQ(X(), 1);
}

TEST_F(AnimatorTest, ATransitionTakesItsTimeAndANumberSetsTheSpeed) {
    auto clip = std::make_shared<Clip>();
    // Six units in 0.1 s are one unit a frame.
    clip->Move({"part", "", "anchoredPosition.x", {{{0, 0, CurveShape::Linear}, {0.1f, 6}}}});
    auto controller = std::make_shared<AnimatorController>();
    controller->numbers = {{"Speed", 1}};
    controller->layers = {{{{"Slide", clip, 1, "Speed", {{"Far", {{"far"}}, 0.1f}}}, {"Far", Hold(100)}}}};
    animator.SetController(controller);
    // One frame shows time 0, six more reach 6.
    Frames(7);
    EXPECT_EQ(X(), 6);
    animator.SetNumber("Speed", -1);
    animator.SetController(controller); // begins anew, now at the end
    // Backwards from the end, the three frames show 6, 5 and 4.
    Frames(3);
    EXPECT_NEAR(X(), 4, 1e-4);
    Frames(9);
    EXPECT_EQ(X(), 0);
    animator.SetFlag("far", true);
    // Three of the six frames of the blend have passed: half of 0 plus half of 100.
    Frames(4);
    EXPECT_NEAR(X(), 50, 1e-3);
}

TEST_F(AnimatorTest, WithoutAControllerEveryChangeCallsWhatTheComponentOffers) {
    object.AddComponent<Actor>();
    int ends = 0;
    // Qualified, because the fixture's own Hold hides the engine's.
    auto wait = engine::Hold([&](Held) -> Task<> {
        for (int i = 0; i < 2; ++i) {
            animator.SetFlag("isShown", i == 0);
            // SetFlag has to put the time back to 0 at once; the second round would otherwise find
            // the finished 1 and end too early.
            co_await Until([&] { return animator.NormalizedTime() >= 1; });
            ++ends;
        }
    });
    Frames(59);
    EXPECT_EQ(ends, 0);
    Frames(5);
    EXPECT_EQ(ends, 1);
    // Say gets an empty text here, which leaves the second blank before Good.
    EXPECT_EQ(Taken(), "bow 7 8  Good ");
    Frames(62);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(Taken(), "bow 7 8  Good ");
}

TEST_F(AnimatorTest, EventsMayReplaceTheController) {
    Ptr<Animator> owner = animator;
    auto clip = std::make_shared<Clip>();
    clip->Call({0, "Bow"});
    auto controller = std::make_shared<AnimatorController>();
    // Both layers call Bow at time 0. The first call takes the controller away, so the second is
    // not made and the log holds a single bow.
    controller->layers = {{{{"Only", clip}}}, {{{"Only", clip}}}};
    animator.SetController(controller);
    object.AddComponent<Actor>().onBow = [owner] { owner->SetController(nullptr); };
    Frames(3);
    EXPECT_EQ(Taken(), "bow ");
}

} // namespace
