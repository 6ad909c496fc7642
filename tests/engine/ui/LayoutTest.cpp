/*
 * Builds small trees of rectangles, runs a frame and compares where the layout components put
 * them. Groups place the children, and set their sizes too where they control them; fitters set
 * the size of their own rectangle from its content or its parent. Changes of a child have to reach
 * its ancestors within the next frame, and the tests run just one frame after each change to prove
 * it. Places are read from the upper left corner of the parent, whatever the pivots and anchors
 * are.
 */
#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LinearLayoutGroup.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class LayoutTest : public testing::Test {
  protected:
    static RectTransform& Add(Vector2 size, Transform* parent = nullptr) {
        RectTransform& rect = GameObject::CreateRect("box", parent).rect();
        rect.SetSize(size);
        return rect;
    }
    template <class T> static T& With(RectTransform& rect) { return rect.gameObject().AddComponent<T>(); }

    /// Left, top, width and height of a child, from the upper left corner of its parent.
    static std::vector<float> PlaceOf(const RectTransform& rect) {
        // The rectangle must have a parent, and that must be a rectangle as well.
        auto& parent = static_cast<RectTransform&>(*rect.Parent());
        Vector2 position = rect.LocalPosition().XY(), size = rect.Size();
        // Both `Rect` values count from their own pivots. Adding one minimum and subtracting the
        // other gives the distance between the lower left corners.
        Vector2 min = position + rect.Rect().Min() - parent.Rect().Min();
        // Turns the distance from the bottom into one from the top. A child 60 high that starts 35
        // above the bottom of a parent 100 high is 100 - 35 - 60 = 5 below its top.
        return {min.x, parent.Size().y - min.y - size.y, size.x, size.y};
    }

    Application application{{.headless = true}};
    using Place = std::vector<float>;
};

TEST_F(LayoutTest, ChildrenThatKeepTheirSizesStandSideBySide) {
    auto& row = Add({500, 100});
    auto& group = With<HorizontalLayoutGroup>(row);
    group.SetPadding({10, 0, 20, 5});
    group.SetSpacing(30);
    auto &first = Add({100, 40}, &row), &second = Add({50, 60}, &row);
    // Another pivot than that of the first child, to show that the place of the edges does not
    // depend on it.
    second.SetPivot({0, 0});
    application.RunFrame();
    EXPECT_EQ(PlaceOf(first), (Place{10, 5, 100, 40}));
    // 10 of padding, 100 for the first child and 30 of spacing make 140.
    EXPECT_EQ(PlaceOf(second), (Place{140, 5, 50, 60}));

    group.SetAlignment(HorizontalAlignment::Right, VerticalAlignment::Middle);
    application.RunFrame();
    // On the right, 500 - 20 of padding - 50 of width is 430. Below the upper padding of 5, 95
    // units remain, and half of what the child leaves free is 17.5, which makes 22.5.
    EXPECT_EQ(PlaceOf(second), (Place{430, 22.5, 50, 60}));
}

TEST_F(LayoutTest, AFrameFollowsWhatGrowsFarBelowIt) {
    auto& frame = Add({100, 0});
    With<VerticalLayoutGroup>(frame).SetControlsSize(true, true);
    With<ContentSizeFitter>(frame).SetModes(FitMode::Unconstrained, FitMode::PreferredSize);
    auto& window = Add({100, 0}, &frame);
    // This window has no fitter of its own. It passes the height of its content up, and the frame,
    // which controls its children, sets its size.
    With<VerticalLayoutGroup>(window);
    auto& content = Add({100, 0}, &window);
    With<VerticalLayoutGroup>(content).SetControlsSize(true, true);
    With<ContentSizeFitter>(content).SetModes(FitMode::Unconstrained, FitMode::PreferredSize);
    auto& picture = With<LayoutElement>(Add({0, 0}, &content));
    // The last height is smaller than the one before, so the frame has to shrink as well as grow.
    for (float height : {300.f, 700.f, 200.f}) { // a picture that arrives, and another one
        picture.SetPreferredSize({-1, height});
        application.RunFrame();
        EXPECT_EQ(frame.Size().y, height);
    }
}

TEST_F(LayoutTest, SpareSpaceGoesToFlexibleChildren) {
    auto& row = Add({400, 50});
    auto& group = With<HorizontalLayoutGroup>(row);
    group.SetControlsSize(true, true);
    auto &fixed = Add({0, 0}, &row), &greedy = Add({0, 0}, &row);
    With<LayoutElement>(fixed).SetPreferredSize({100, 20});
    auto& wish = With<LayoutElement>(greedy);
    wish.SetMinSize({50, -1});
    wish.SetPreferredSize({200, 20});
    // The preferred widths take 100 + 200 of 400, and the spare 100 goes to the only flexible
    // child, which gets 300. It is flexible in height too and fills all 50, while the other keeps
    // its 20.
    wish.SetFlexibleSize({1, 1});
    application.RunFrame();
    EXPECT_EQ(PlaceOf(fixed), (Place{0, 0, 100, 20}));
    EXPECT_EQ(PlaceOf(greedy), (Place{100, 0, 300, 50}));

    // With too little space, all children shrink from their preferred to their minimum sizes by the same fraction.
    row.SetSize({175, 50});
    application.RunFrame();
    // Minimum sizes add up to 50 and preferred ones to 300, so 175 is (175 - 50) / (300 - 50) =
    // half of the way. The first gets half of 100, the second 50 + half of 150 = 125.
    EXPECT_EQ(PlaceOf(fixed), (Place{0, 0, 50, 20}));
    EXPECT_EQ(PlaceOf(greedy), (Place{50, 0, 125, 50}));
}

TEST_F(LayoutTest, ChangesOfTheChildrenUpdateTheLayoutInTheSameFrame) {
    auto& column = Add({100, 300});
    With<VerticalLayoutGroup>(column);
    auto &first = Add({10, 10}, &column), &second = Add({10, 10}, &column), &third = Add({10, 10}, &column);
    application.RunFrame();
    EXPECT_EQ(PlaceOf(third)[1], 20);
    // The first child grows by 30, which moves the third from 20 to 50.
    first.SetSize({10, 40});
    application.RunFrame();
    EXPECT_EQ(PlaceOf(third)[1], 50);
    // A hidden child takes no space, so only the second is left above the third.
    first.gameObject().SetActive(false);
    application.RunFrame();
    EXPECT_EQ(PlaceOf(third)[1], 10);
    third.SetAsFirstSibling();
    application.RunFrame();
    EXPECT_EQ(PlaceOf(third)[1], 0);
    EXPECT_EQ(PlaceOf(second)[1], 10);
    // An ignored child stays active and first in order, but the group leaves no room for it.
    With<LayoutElement>(third).SetIgnored(true);
    application.RunFrame();
    EXPECT_EQ(PlaceOf(second)[1], 0);
}

TEST_F(LayoutTest, ATextThatWrapsGrowsEverythingAroundIt) {
    // A column as wide as given and as high as its content: a text that wraps, inside of a panel that is fitted too.
    auto& column = Add({300, 0});
    auto& group = With<VerticalLayoutGroup>(column);
    group.SetControlsSize(true, true);
    With<ContentSizeFitter>(column).SetModes(FitMode::Unconstrained, FitMode::PreferredSize);
    auto& panel = Add({0, 0}, &column);
    auto& inner = With<VerticalLayoutGroup>(panel);
    inner.SetControlsSize(true, true);
    inner.SetPadding({10, 10, 10, 10});
    auto& text = With<Label>(Add({0, 0}, &panel));
    text.SetText("one line");
    application.RunFrame();
    float line = text.rect().Size().y;
    EXPECT_GT(line, 0);
    // The panel adds 10 above and 10 below the text.
    EXPECT_FLOAT_EQ(column.Size().y, line + 20);

    // The height of a text that wraps depends on its width, so widths have to be settled from the
    // column down before heights are passed up. At most 300 - 20 = 280 units are left for a line.
    text.SetText("a text that is so long that it does not fit on one line");
    application.RunFrame();
    EXPECT_GT(text.Layout().Lines().size(), 1u);
    EXPECT_FLOAT_EQ(column.Size().y, text.PreferredHeight() + 20);
}

TEST_F(LayoutTest, AGridBreaksItsRows) {
    auto& grid = Add({330, 0});
    auto& group = With<GridLayoutGroup>(grid);
    // Three cells and two gaps take 3 * 100 + 2 * 15 = 330, exactly the width of the grid, so a
    // row that just fits is not broken early.
    group.SetCellSize({100, 50});
    group.SetSpacing({15, 5});
    With<ContentSizeFitter>(grid).SetModes(FitMode::Unconstrained, FitMode::PreferredSize);
    std::vector<RectTransform*> cells;
    for (int i = 0; i < 5; ++i)
        cells.push_back(&Add({1, 1}, &grid));
    application.RunFrame();
    EXPECT_EQ(PlaceOf(*cells[2]), (Place{230, 0, 100, 50}));
    // The fifth cell is second in the second row: 100 + 15 from the left and 50 + 5 from the top.
    // Two rows need 2 * 50 + 5 = 105.
    EXPECT_EQ(PlaceOf(*cells[4]), (Place{115, 55, 100, 50}));
    EXPECT_EQ(grid.Size().y, 105);

    group.SetConstraint(GridConstraint::ColumnCount, 1);
    application.RunFrame();
    // Four rows of 50 + 5 lie above it.
    EXPECT_EQ(PlaceOf(*cells[4]), (Place{0, 220, 100, 50}));
}

TEST_F(LayoutTest, AFitterThatIsSwitchedOffKeepsTheSize) {
    auto& box = Add({10, 10});
    auto& wish = With<LayoutElement>(box);
    auto& fitter = With<ContentSizeFitter>(box);
    wish.SetPreferredSize({200, 100});
    fitter.SetModes(FitMode::PreferredSize, FitMode::PreferredSize);
    application.RunFrame();
    EXPECT_EQ(box.Size(), Vector2(200, 100));
    fitter.SetEnabled(false);
    // Neither this size nor the new wish may bring the fitter back into action.
    box.SetSize({200, 50});
    wish.SetPreferredSize({300, 300});
    application.RunFrame();
    EXPECT_EQ(box.Size(), Vector2(200, 50));
}

TEST_F(LayoutTest, APictureKeepsItsShapeInsideOrAroundItsParent) {
    auto& parent = Add({400, 100});
    auto& picture = Add({1, 1}, &parent);
    auto& fitter = With<AspectRatioFitter>(picture);
    fitter.SetAspectRatio(2);
    // The ratio is width by height. Inside of 400 x 100 the height is the limit, which gives 200 x
    // 100; around it the width decides, which gives 400 x 200. The second mode stays set for the
    // steps after the loop.
    for (auto [mode, size] : std::vector<std::pair<AspectMode, Vector2>>{
             {AspectMode::FitInParent, {200, 100}},
             {AspectMode::EnvelopeParent, {400, 200}},
         }) {
        fitter.SetMode(mode);
        application.RunFrame();
        EXPECT_EQ(picture.Size(), size) << ToText(mode);
    }
    picture.SetAnchoredPosition({0, 20});
    fitter.SetAspectRatio(2); // arranges it again
    application.RunFrame();
    EXPECT_EQ(picture.AnchoredPosition(), Vector2(0, 20)) << "it shows another part of the picture";
    parent.SetSize({400, 300});
    application.RunFrame();
    // Now the height decides: 300 * 2 = 600, wider than the parent.
    EXPECT_EQ(picture.Size(), Vector2(600, 300));

    fitter.SetMode(AspectMode::WidthControlsHeight);
    picture.SetSize({50, 1});
    application.RunFrame();
    EXPECT_EQ(picture.Size(), Vector2(50, 25));
}

TEST_F(LayoutTest, AHiddenTreeCanBeBroughtUpToDateAtOnce) {
    auto& column = Add({100, 0});
    column.gameObject().SetActive(false);
    With<VerticalLayoutGroup>(column);
    With<ContentSizeFitter>(column).SetModes(FitMode::Unconstrained, FitMode::PreferredSize);
    Add({10, 30}, &column), Add({10, 30}, &column);
    // No frame runs in this test. The call alone has to arrange the inactive tree and fit the
    // column to 30 + 30.
    Layout::Rebuild(column);
    EXPECT_EQ(column.Size().y, 60);
}

} // namespace
