/*
 * Scrolls a LoopText and measures how far its label has moved to the left. The tests set a text,
 * start a scroll, run a counted number of frames, and then compare the label's position, its text
 * and the state of the returned task. CanLoop tells that a scroll is possible and none is running,
 * so it also shows when one has ended.
 */
#include "client/ui/controls/LoopText.h"

#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

class LoopTextTest : public WidgetTest {
  protected:
    float Moved() const { return -label.rect().AnchoredPosition().x; }

    const std::string longName = "The Longest Way Home Across the Harbour";
    // Has to stay above label, which is looked up inside it while the members are initialized in
    // this order.
    LoopText& text = Make<LoopText>();
    Label& label = *text.GetComponentInChildren<Label>();
    static constexpr float Speed = 60; // of the template: a unit in each frame
};

TEST_F(LoopTextTest, OnlyWhatIsWiderThanTheFrameRuns) {
    text.SetText("Low Tide");
    const float width = label.PreferredWidth();
    // No frame runs before the checks, so the text is set again to be measured against the new
    // size. At exactly its own width it stays still; one unit less makes it loop.
    text.gameObject().rect().SetSize({width, 44});
    text.SetText("Low Tide");
    EXPECT_EQ(label.Text(), "Low Tide");
    EXPECT_TRUE(text.PlayAsyncWithDelay().IsDone());

    text.gameObject().rect().SetSize({width - 1, 44});
    text.SetText("Low Tide");
    EXPECT_TRUE(text.CanLoop());
}

TEST_F(LoopTextTest, APassEndsWhereTheSecondCopyBegins) {
    text.SetText(longName);
    const float secondCopy = label.Layout().BoundsOf(int(longName.size()) + 2).Min().x;
    const auto played = text.PlayAsyncWithDelay(LoopTextCount::Once);
    RunFrames(59);
    EXPECT_EQ(Moved(), 0);
    // The pause takes the first 60 of these 180 frames, which leaves 120 for scrolling, or 2 * 60
    // units.
    RunFrames(121);
    EXPECT_NEAR(Moved(), 2 * Speed, 3);
    RunFrames(int(secondCopy));
    EXPECT_TRUE(played.IsDone());
    EXPECT_NEAR(Moved(), secondCopy, 1) << "or the next pass would begin with a jump";
    EXPECT_TRUE(text.CanLoop());
}

TEST_F(LoopTextTest, AnOldScrollThatEndsDoesNotAffectTheNewOne) {
    text.SetText(longName);
    text.PlayAsync(CancellationToken()).Forget();
    RunFrames(30);
    // The empty token cannot end the first scroll, so SetText has to, and it puts the label back
    // at 0. If the old scroll's end were taken for the new one's, CanLoop would be true below.
    text.SetText(longName + "!");
    EXPECT_EQ(Moved(), 0);
    text.Play();
    RunFrames(30);
    EXPECT_FALSE(text.CanLoop());
    text.Stop();
    RunFrames(5);
    EXPECT_EQ(Moved(), 0);
}

TEST_F(LoopTextTest, RunsOnlyWhileItsFrameIsTooNarrow) {
    text.SetText(longName);
    text.PlayAsyncWithDelay().Forget();
    for (float width : {2000.f, 200.f, 2000.f}) {
        text.gameObject().rect().SetSize({width, 44});
        // Long enough to outlast the pause and still scroll for about half a second.
        RunFrames(90);
        EXPECT_EQ(Moved() > 0, width == 200) << width;
        EXPECT_EQ(label.Text() == longName, width == 2000) << width;
    }
}

TEST_F(LoopTextTest, EndsWithItsTokenOrItself) {
    text.SetText(longName);
    CancellationSource source;
    text.PlayAsyncWithDelay(LoopTextCount::Infinite, LoopTextPauseDuration::Zero, source.Token()).Forget();
    RunFrames(30);
    source.Cancel();
    const float moved = Moved();
    RunFrames(30);
    EXPECT_GT(moved, 0);
    EXPECT_EQ(Moved(), moved);

    const auto waiting = text.PlayAsyncWithDelay();
    text.gameObject().Destroy();
    // Runs past the pause of 60 frames: a wait on a destroyed widget has to end too.
    RunFrames(70);
    EXPECT_TRUE(waiting.IsDone());
}

TEST_F(LoopTextTest, SeveralLinesAreFollowedByACopy) {
    text.SetText(longName + "\nLanterns");
    // Lines cannot be repeated within one string, so the copy is a child label, 50 units behind
    // the first.
    ASSERT_EQ(label.transform().Children().size(), 1u);
    EXPECT_EQ(label.transform().Children()[0]->LocalPosition().x, label.PreferredWidth() + 50);
    text.SetText("Low Tide");
    EXPECT_TRUE(label.transform().Children().empty());
}

} // namespace
} // namespace Zav
