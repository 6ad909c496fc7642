/*
 * Builds UI controls from short text templates, feeds them taps, drags, wheel turns and frames,
 * and checks positions, visibility and reported events. Record returns a list that goes on filling
 * as events arrive, so a test can keep it and compare it after later input. Frames have to run
 * between an input and a check wherever a control animates; some tests leave them out on purpose
 * to interrupt an animation. The small types at the top give the carousels simple data and make
 * page renders and saved ids observable.
 */
#include "client/ui/controls/CategoryCarousel.h"
#include "client/ui/controls/Flyout.h"
#include "client/ui/controls/Gauge.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/NumberTextureView.h"
#include "client/ui/controls/PrerenderredCarousel.h"
#include "client/ui/controls/RichToggle.h"
#include "client/ui/controls/SlideOpenCarousel.h"
#include "client/ui/controls/SlidingWindow.h"
#include "client/ui/controls/SwipeDetector.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/controls/ZoomDetector.h"
#include "engine/input/BackKey.h"
#include "tests/client/ui/ControlTest.h"

namespace Zav {
namespace {

class CountedPage : public PrerenderedCarouselCellView<int> {
  public:
    // Shared by all pages, in the order they render. It outlives a test, so MakePages empties it
    // first.
    static inline std::vector<int> rendered;

  protected:
    void Render() override { rendered.push_back(_data); }
};
class CountedPageCell : public PrerenderedCarouselCell<CountedPage, int> {};
class CountedPages : public PrerenderredCarousel<CountedPage, int> {};
class OpeningCarousel : public SlideOpenCarousel<std::string> {};

struct SeenOffers : CheckableSaveData<SeenOffers> {
    static inline std::vector<int> offered;
    // Tests swap the static list to let offers appear and expire without touching what has been
    // saved.
    std::vector<int> ValidIds() const override { return offered; }
};

} // namespace
} // namespace Zav

// Registered so that the templates below can name them, as in @CountedPages.
COMPONENT(Zav::CountedPageCell)
COMPONENT(Zav::CountedPage)
COMPONENT(Zav::CountedPages)
COMPONENT(Zav::OpeningCarousel)
TYPE_NAME(Zav::SeenOffers)

namespace Zav {
namespace {

using Numbers = std::vector<int>;

class ControlsTest : public ControlTest {
  protected:
    CountedPages& MakePages() {
        CountedPage::rendered.clear();
        return Build<CountedPages>(R"(
Pages: ui/controls/ArrowCarousel  size=[1000, 400]
    @CountedPages  cellContainer=Cells  cellInterval=0.4
    Cells
        BaseObject  off
            @CountedPageCell
    View  off
        @CountedPage
)");
    }

    // The carousel is 300 high when closed and takes the height of Screen, 900, when open.
    // BaseObject is switched off as it serves as the pattern for the cells.
    OpeningCarousel& MakeOpeningCarousel() {
        return Build<OpeningCarousel>(R"(
Opening: ui/controls/Carousel  size=[1800, 300]
    @OpeningCarousel  cellContainer=Cells  fullScreenCanvas=Screen  frame=Frame
    Cells
        BaseObject: ui/controls/CategoryCell  width=400  off
            @CategoryCarouselCell  categories=[Active/Name]
    Screen  size=[10, 900]
    Frame: Parts/IconButton  left  top
    OpenArrow
)");
    }

    int LitDot() const { return GetOnIndex(At("Indicator").GetComponentsInChildren<Toggle>()); }
};

TEST_F(ControlsTest, ARebuiltTabBarShowsItsLabelsInOrderAndForgetsOldListeners) {
    Tab& bar = Make<Tab>();
    // Subscribing reports the current selection at once, so this list starts with 2. It must still
    // hold just that after the rebuilds, although the bar has selected other tabs since.
    const auto old = Record(OnSelectChanged(bar.Create(2, {"a", "b", "c", "d", "e"})));
    // Goes from five tabs down to one and up again to four, so that leftover or missing labels
    // would show.
    for (const std::vector<std::string>& labels : {std::vector<std::string>{"x"}, {"x", "y"}, {"w", "x", "y", "z"}}) {
        const Toggles toggles = bar.Create(labels);
        std::vector<std::string> shown;
        for (const auto& label : bar.GetComponentsInChildren<Label>())
            shown.push_back(label->Text());
        EXPECT_EQ(shown, labels);
        EXPECT_EQ(GetOnIndex(toggles), 0);
    }
    EXPECT_EQ(*old, Numbers{2});

    // Each tab has a label and a number for its badge: 0 hides the badge, and 100 is cut to "99+".
    const auto selected = Record(OnSelectChanged(bar.Create({{"x", 0}, {"y", 100}})));
    Tap("Right");
    EXPECT_EQ(*selected, (Numbers{0, 1}));
    EXPECT_EQ(TextAt("Right/NumberBadge"), "99+");
    EXPECT_FALSE(IsShown("Left/NumberBadge"));
}

TEST_F(ControlsTest, TheTextsOfAToggleFollowSilentChanges) {
    auto& toggle = Build<RichToggle>("Choice: Parts/Tab");
    // No change event is sent, so the texts can't depend on one.
    toggle.Toggle().SetOnSilently(true);
    EXPECT_TRUE(IsShown("OnText"));
    EXPECT_FALSE(IsShown("OffText"));
}

TEST_F(ControlsTest, ArrowsAndDotsFollowThePageAndPagesRenderOnce) {
    CountedPages& pages = MakePages();
    pages.SetData(Numbers{10, 11, 12});
    EXPECT_FALSE(IsShown("LeftArrow"));
    for (int page : {1, 2}) {
        Tap("RightArrow");
        RunFrames(30);
        EXPECT_EQ(LitDot(), page);
    }
    EXPECT_FALSE(IsShown("RightArrow"));
    // Going back and forth over pages that were already rendered must not render them again, so
    // the record still has three entries.
    pages.Jump(0);
    pages.Jump(2);
    EXPECT_EQ(CountedPage::rendered, (Numbers{10, 11, 12}));

    // The selection was at index 2, which no longer exists, so it falls back to 0. With a single
    // page there is nowhere to go, and arrows and dots disappear.
    pages.SetData(Numbers{20});
    EXPECT_EQ(pages.SelectedIndex(), 0);
    EXPECT_EQ(CountedPage::rendered.back(), 20);
    EXPECT_FALSE(IsShown("LeftArrow") || IsShown("RightArrow") || IsShown("Indicator"));
}

TEST_F(ControlsTest, DotsKeepTheSelectionWhenACarouselGetsNewItems) {
    OpeningCarousel& carousel = MakeOpeningCarousel();
    carousel.SetData({"a", "b", "c"});
    const auto confirmed = Record(carousel.OnClickedSelectedCell());
    // Cells are numbered from 1 in their names but reported from 0, so "BaseObject (2)" is index
    // 1. This tap selects it and opens the carousel; the second one confirms.
    Tap("BaseObject (2)");
    RunFrames(30);
    EXPECT_EQ(carousel.gameObject().rect().Size().y, 900);
    Tap("BaseObject (2)");
    EXPECT_EQ(*confirmed, Numbers{1}) << "the first tap only selects";
    carousel.SetData({"a", "b", "c", "d"});
    EXPECT_EQ(LitDot(), 1);
}

TEST_F(ControlsTest, AnOpenCarouselFadesOutWhereItGoesOn) {
    OpeningCarousel& carousel = MakeOpeningCarousel(); // three items fit
    const auto mask = carousel.GetComponentInChildren<RectMask>();
    // The fourth item lies below the visible part, so the bottom edge fades. After the jump to it
    // the hidden items are above, and the fade changes sides.
    carousel.SetData({"a", "b", "c", "d"});
    EXPECT_EQ(mask->Softness(), (Borders{.bottom = RectMask::EdgeFade}));
    carousel.Jump(3);
    EXPECT_EQ(mask->Softness(), (Borders{.top = RectMask::EdgeFade}));
    Tap("BaseObject (4)");
    EXPECT_EQ(mask->Softness(), Borders()) << "the selected item fills it";
}

TEST_F(ControlsTest, AListThatGetsShorterStaysInView) {
    OpeningCarousel& carousel = MakeOpeningCarousel();
    carousel.SetData({"a", "b", "c", "d", "e", "f"});
    // Jump arrives at once, so the view stands at the sixth item when the list shrinks to one and
    // has to come back to it.
    carousel.Jump(5);
    carousel.SetData({"x"});
    EXPECT_TRUE(IsShown("BaseObject (1)"));

    carousel.SetData({"a", "b", "c", "d", "e", "f"});
    // No frame runs between Select and the new data, so the scroll towards index 5 is still under
    // way when the list gets shorter.
    carousel.Select(5);
    carousel.SetData({"x", "y"});
    RunFrames(30);
    EXPECT_TRUE(IsShown("BaseObject (2)")) << "the running scroll ends, too";

    carousel.SetData({"a", "b", "c", "d", "e", "f"});
    carousel.Select(5);
    carousel.SetData({});
    carousel.SetData({"x", "y"});
    RunFrames(60);
    EXPECT_TRUE(IsShown("BaseObject (2)")) << "also when the list was empty in between";
}

TEST_F(ControlsTest, ShopCategoriesOpenAtTheLastOneAndOnlyThatOneCountsAsSeen) {
    SeenOffers::offered = {1, 2, 3, 4};
    // The context carries the category to open at and is kept by the test, which can then read it
    // back.
    const auto context = std::make_shared<ShopCategoryCarouselContext>("B");
    const auto shown = Record(Make<ShopCategoryCarousel>().SetDataAndOnDataSelected<int>(
        {{1, "A", 10}, {2, "B", 20}, {3, "A", 30}, {4, "C", 40}}, std::make_shared<SeenOffers>(), context));
    RunFrames(30);
    // Offers are grouped by category in order of appearance, so A holds 10 and 30. A is reported
    // first and B, the remembered one, right after it.
    EXPECT_EQ(*shown, (std::vector<Numbers>{{10, 30}, {20}}));
    EXPECT_EQ(context->Category, "B");
    EXPECT_TRUE(SeenOffers::Load().AnyUnchecked());
    EXPECT_FALSE(SeenOffers::Load().IsChecked(1)) << "its page was only passed";
    // With offer 2 as the only valid one, nothing is left unchecked. An id that is not valid does
    // not count as checked either, even if it was before.
    SeenOffers::offered = {2};
    EXPECT_FALSE(SeenOffers::Load().AnyUnchecked());
    SeenOffers::offered = {};
    EXPECT_FALSE(SeenOffers::Load().IsChecked(2)) << "it is no longer offered";
}

TEST_F(ControlsTest, AHoldButtonClicksOrHoldsAndStopsWhenHidden) {
    auto& button = Build<HoldButton>("Hold  size=200\n    @Image\n    @HoldButton\n");
    const auto clicks = Record(button.OnClick()), holds = Record(button.OnHold());
    const auto repeats = Record(button.OnHoldAccelerate());
    // A press of 10 frames is a click and gives one repeat; one of 120 frames is a hold and adds
    // no click. The repeats are not cleared in between, so the 8 or more include the first one.
    Tap("Hold", 10);
    EXPECT_EQ(std::tuple(clicks->size(), holds->size(), *repeats), std::tuple(1u, 0u, std::vector{true}));
    Tap("Hold", 120);
    EXPECT_EQ(std::pair(clicks->size(), holds->size()), std::pair(size_t(1), size_t(1)));
    EXPECT_GE(repeats->size(), 8u);

    Touches::Press(0, CentreOf("Hold"));
    RunFrames(2);
    Touches::Press(1, CentreOf("Hold"));
    RunFrames(2);
    Touches::Release(1);
    RunFrames(2);
    EXPECT_TRUE(button.IsPressed()) << "a second finger releases nothing";
    // The first finger is still down. Hiding the button has to end the press, so that no repeat or
    // click follows once it is shown again.
    button.gameObject().SetActive(false);
    button.gameObject().SetActive(true);
    repeats->clear();
    RunFrames(60);
    EXPECT_TRUE(repeats->empty());
    EXPECT_EQ(clicks->size(), 1u);
}

TEST_F(ControlsTest, ATintButtonDarkensAllItsGraphicsButThoseToIgnore) {
    Build<TintButton>("Button  size=200\n    @Image\n    @TintButton  ignoreGraphics=[Badge]\n"
                      "    Word\n        @Image\n    Badge  size=20\n        @Image\n");
    // The tint is grey when darkened, so the red channel is enough to measure it.
    const auto brightness = [&](std::string_view path) { return At(path).GetComponent<Image>()->Tint().r; };
    Touches::Press(0, CentreOf("Button"));
    RunFrames(20);
    EXPECT_LT(brightness("Button"), 0.9f);
    EXPECT_LT(brightness("Button/Word"), 0.9f);
    EXPECT_EQ(brightness("Button/Badge"), 1);
    Touches::Release(0);
    RunFrames(20);
    EXPECT_EQ(brightness("Button/Word"), 1);
}

TEST_F(ControlsTest, OpeningAWindowTwiceLeavesItOpen) {
    auto& window = Build<SlidingWindow>("Window: ui/controls/SlidingWindow\n    @SlidingWindow\n");
    const float closed = At("WindowRect").rect().AnchoredPosition().x;
    window.Open();
    RunFrames(5);
    // Comes in the middle of the slide. If the distance were counted from the current position,
    // the window would end further than 640 from where it started.
    window.Open();
    RunFrames(30);
    EXPECT_TRUE(window.IsOpen());
    EXPECT_EQ(At("WindowRect").rect().AnchoredPosition().x, closed - 640);
    // Reverses direction twice before a slide has ended; the window must still land exactly on its
    // closed position.
    window.Close();
    RunFrames(5);
    window.Toggle();
    RunFrames(5);
    window.Close();
    RunFrames(30);
    EXPECT_FALSE(window.IsOpen());
    EXPECT_EQ(At("WindowRect").rect().AnchoredPosition().x, closed);
    EXPECT_EQ(At("Panel").GetComponent<CanvasGroup>()->Alpha(), 0);
}

TEST_F(ControlsTest, AStretchedWindowOpensInItsPlaceInTheTemplate) {
    auto& window = Build<SlidingWindow>(
        "Window: ui/controls/SlidingWindow\n    @SlidingWindow\n    WindowRect  left=200  right\n");
    const RectTransform& rect = At("WindowRect").rect();
    // Read before the first Open: here the template gives the open position, and the closed one
    // lies a full width to the right. In the test before, the template position was the closed
    // one.
    const float open = rect.AnchoredPosition().x;
    window.Open();
    RunFrames(1);
    EXPECT_GT(rect.AnchoredPosition().x, open);
    RunFrames(30);
    EXPECT_EQ(rect.AnchoredPosition().x, open);
    window.Close();
    RunFrames(30);
    EXPECT_EQ(rect.AnchoredPosition().x, open + rect.Size().x);
}

TEST_F(ControlsTest, MilestonesAreRebuilt) {
    auto& gauge = Build<GaugeMilestone>("Gauge: ui/controls/GaugeMilestone  width=400\n");
    gauge.Initialize(std::vector{0.5f, 0.75f});
    // Replaces the two marks from before. Values at the ends, 0 and 1, get no mark, so only 0.25
    // remains. Measured from the middle of a gauge 400 wide, it sits at 0.25 * 400 - 200 = -100.
    gauge.Initialize(std::vector{0.f, 0.25f, 1.f});
    const auto images = gauge.GetComponentsInChildren<Image>();
    ASSERT_EQ(images.size(), 3u); // track, bar and one mark
    EXPECT_EQ(images.back()->transform().LocalPosition().x, -100);
}

TEST_F(ControlsTest, SwipesReportEachNewDirectionAndTapsPush) {
    using enum SwipeDetector::Direction;
    auto& detector = Build<SwipeDetector>("Area\n    @Image\n    @SwipeDetector\n");
    const auto swipes = Record(detector.OnSwipe()), firsts = Record(detector.OnSwipeOnce());
    const auto pushes = Record(detector.OnPush());
    // The path goes right, a little further right, left and then up. The second stretch repeats
    // its direction and is not reported, and the once-only event keeps to the first. The drag
    // causes no push; the tap does.
    Drag({{900, 500}, {1200, 500}, {1250, 500}, {600, 500}, {600, 800}});
    Tap("Area");
    EXPECT_EQ(*swipes, (std::vector{Right, Left, Up}));
    EXPECT_EQ(*firsts, std::vector{Right});
    EXPECT_EQ(pushes->size(), 1u);
}

TEST_F(ControlsTest, ZoomKeepsThePointUnderTheMouseAndTheScreenCovered) {
    auto& zoom = Build<ZoomDetector>("Map\n    @Image\n    @ZoomDetector\n    ZoomContent  size=[3840, 2700]\n");
    const RectTransform& content = At("ZoomContent").rect();
    // Measures from the lower corner of the content, in its own unscaled units, so the value stays
    // the same as long as the same spot of the image is under the mouse.
    const auto underMouse = [&] { return *Canvas::ToLocal(Vector2(1500, 700), content) - content.Rect().Min(); };
    // 3840 * 0.5 = 1920, just enough to cover the width of the screen.
    EXPECT_EQ(content.LocalScale().x, 0.5f);
    const Vector2 before = underMouse();
    Touches::MovePointer({1500, 700});
    Touches::TurnWheel({0, 9});
    RunFrames(300);
    EXPECT_NEAR(content.LocalScale().x, 1.5f, 0.002f);
    EXPECT_LT((underMouse() - before).Length(), 1);

    // The zoom was centred off the middle, so shrinking around that point could uncover one side.
    // Both edges must still reach the screen's borders at 0 and 1920.
    zoom.ZoomTo(0);
    RunFrames(300);
    EXPECT_LE(Canvas::ToScreen(content, content.Rect().Min()).x, 0.01f);
    EXPECT_GE(Canvas::ToScreen(content, content.Rect().Max()).x, 1919.99f);
}

TEST_F(ControlsTest, APinchOnSomethingElseDoesNotZoomTheImageBeneath) {
    auto& zoom = Build<ZoomDetector>("Map\n    @Image\n    @ZoomDetector\n    ZoomContent  size=[3840, 2700]\n");
    // Spreads two fingers from 100 to 800 apart and returns the resulting scale. The frame before
    // the move lets the starting distance register, and both fingers are lifted so that the next
    // pinch starts afresh.
    const auto pinch = [&] {
        Touches::Press(0, {900, 500});
        Touches::Press(1, {1000, 500});
        RunFrames(1);
        Touches::Move(1, {1700, 500});
        RunFrames(10);
        Touches::Release(0);
        Touches::Release(1);
        RunFrames(2);
        return At("ZoomContent").rect().LocalScale().x;
    };
    EXPECT_GT(pinch(), 0.5f);
    zoom.ResetZoom();
    // Built last, so it lies above the map and receives the presses.
    Build<Image>("Popup\n    @Image\n");
    EXPECT_EQ(pinch(), 0.5f);
}

TEST_F(ControlsTest, ATapBesideAFlyoutOrTheBackKeyClosesIt) {
    Flyout::Bind(Build<RectTransform>("Window  size=[200, 200]  off").gameObject(),
                 Build<Button>("Opener: Parts/Button  x=300"));
    Build<Button>("Other: Parts/Button  x=-300");
    Tap("Opener");
    EXPECT_TRUE(IsShown("Window"));
    Tap("Other");
    EXPECT_TRUE(IsShown("Window")) << "other controls stay usable";
    // A path of one point is a press without movement. The first lands inside the window; the next
    // one is 300 above its centre, 200 past the edge, where no control lies.
    Drag({CentreOf("Window")});
    EXPECT_TRUE(IsShown("Window"));
    Drag({CentreOf("Window") + Vector2(0, 300)});
    EXPECT_FALSE(IsShown("Window"));

    Tap("Opener");
    BackKey::Press();
    EXPECT_FALSE(IsShown("Window"));
    // The opener also closes: the second tap must not count as a tap beside the window that shuts
    // it and then open it again.
    Tap("Opener");
    Tap("Opener");
    EXPECT_FALSE(IsShown("Window"));
}

TEST_F(ControlsTest, CommasDivideThousandsAndTheNumberGrowsToTheRight) {
    auto& number = Build<NumberTextureView>("Score: live/GroupedNumber");
    const std::string digits = "ABCDEFGHIJ";
    // The digit objects are named by letter from the units upwards, so the letter at the number's
    // length is its leading digit: C for 999, D for 1000. That digit must stay in place whatever
    // the length, with the rest extending to the right.
    const auto left = [&](int value, size_t length) {
        number.SetValue(value);
        RunFrames(1);
        return CentreOf(digits.substr(length - 1, 1)).x;
    };
    const float edge = left(7, 1);
    EXPECT_NEAR(left(999, 3), edge, 0.01f);
    EXPECT_FALSE(IsShown("Thousands"));
    EXPECT_NEAR(left(1000, 4), edge, 0.01f);
    EXPECT_TRUE(IsShown("Thousands"));
    EXPECT_NEAR(left(1234567, 7), edge, 0.01f);
    EXPECT_TRUE(IsShown("Millions"));
    EXPECT_FALSE(IsShown("Billions"));
}

} // namespace
} // namespace Zav
