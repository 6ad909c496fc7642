/*
 * Checks lists that show many items with a few cells, which are moved and filled again as the
 * content scrolls. Make builds a list from its template, sets its fields by name and initializes
 * it; the tests then hand it numbers, scroll and run frames. Item i has the value i * 10, so
 * ExpectFilled can tell from a cell alone whether it shows the right item. The expected positions
 * follow from the sizes in Make: a cell and its gap take 320 across and 120 down.
 */
#include "framework/list/ListManager.h"

#include "engine/scene/Template.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;
using namespace Zarodor::List;

namespace {

// Counts the fillings of all cells together. It is global, so a test sets it to 0 before it
// measures.
int fills;

class NumberCell : public ListItemViewBase<int> {
  public:
    int shown = -1;
    void UpdateData(const int& data) override {
        shown = data;
        ++fills;
    }
};

class NumberList : public VerticalGridListManager<NumberCell, int> {
  public:
    std::vector<int> heard; ///< the items that the cells showed when the list began to listen to them

  protected:
    void ListenTo(NumberCell& cell) override { heard.push_back(cell.ID()); }
};
class SmallPoolList : public NumberList {
    int GetListCount() const override { return 9; }
};
class FullLineList : public NumberList {
  public:
    // The cells widen until their line is full, and their height grows by half of the width they
    // gain.
    FullLineList() { _fillsLines = true, _growth = 0.5f; }
};
class NumberRow : public HorizontalGridListManager<NumberCell, int> {};

} // namespace

COMPONENT(NumberCell)
COMPONENT(NumberList)
COMPONENT(FullLineList)
COMPONENT(NumberRow)
COMPONENT(SmallPoolList)

namespace {

class ListManagerTest : public InterfaceTest {
  protected:
    /// A viewport of 1000 x 600 with cells of 300 x 100, which are 20 apart and 10 from the edges.
    template <class List> List& Make(std::function<void(RectTransform& cell)> shapeCell = nullptr) {
        auto& frame = GameObject::CreateRect("Frame", &canvas.transform()).rect();
        frame.SetSizeDelta({1000, 600});
        auto& list = Template::GenerateFor(ClassOf<List>())->template Instantiate<List>(&frame);
        Fields fields = FieldsOf(list);
        // The cast is not checked, so the value must have exactly the type of the field.
        auto set = [&](const char* name, auto value) {
            *static_cast<decltype(value)*>(fields.MutableValue(*fields.table.Find(name))) = value;
        };
        set("_spacing", Vector2(20, 20));
        set("_padding", Vector2(10, 10));
        auto item = *static_cast<const Ptr<RectTransform>*>(fields.Value(*fields.table.Find("_listItem")));
        item->SetSizeDelta({300, 100});
        if (shapeCell)
            shapeCell(*item);
        content = *static_cast<const Ptr<RectTransform>*>(fields.Value(*fields.table.Find("_contentRectTransform")));
        // Comes after the fields and the shape of the cell are set, since the layout is calculated
        // from them.
        list.Initialize();
        application.RunFrame();
        return list;
    }
    static std::vector<int> Numbers(int count) {
        std::vector<int> numbers;
        for (int i = 0; i < count; ++i)
            numbers.push_back(i * 10);
        return numbers;
    }
    /// Expects a cell at the right position for every item in the visible lines.
    template <class List> void ExpectFilled(List& list, int first, int last) {
        std::set<int> ids;
        // Goes through the whole pool, so cells outside the window must be right as well; the
        // range below is only what must be there at least.
        for (auto& view : list.Views()) {
            EXPECT_EQ(view->shown, view->ID() * 10);
            EXPECT_EQ(view->Name(), std::to_string(view->ID()));
            ids.insert(view->ID());
        }
        for (int id = first; id <= last; ++id)
            EXPECT_TRUE(ids.contains(id)) << id;
    }

    Ptr<RectTransform> content;
};

TEST_F(ListManagerTest, TenThousandItemsNeedAFewCells) {
    auto& list = Make<NumberList>();
    list.SetList(Numbers(10'000));
    EXPECT_EQ(list.Views().size(), 21u); // 3 columns, 5 rows and 2 more
    // Three columns take 3 * 300 + 2 * 20 + 2 * 10 = 960. The 10,000 items need 3334 rows, of
    // which the last has no gap behind it.
    EXPECT_EQ(content->Size(), Vector2(960, 120 * 3333 + 100 + 20));
    // Item 7 is in row 2 and column 1, counted from 0: 10 + 320 across and 10 + 2 * 120 down.
    EXPECT_EQ(list.GetView(7).gameObject().rect().AnchoredPosition(), Vector2(330, -250));
    ExpectFilled(list, 0, 14);

    fills = 0;
    for (float y = 0; y < 3000; y += 40) { // as a finger moves it
        content->SetAnchoredPosition({0, y});
        application.RunFrame();
    }
    // The 75 frames move the content by 2960, which brings in about 24 rows or 72 cells. Filling
    // all 21 cells in each frame would take 1575.
    EXPECT_LT(fills, 90) << "a cell is filled once when it enters";
    ExpectFilled(list, 3 * 24, 3 * 29 + 2);
    for (float y = 3000; y >= 0; y -= 100) {
        content->SetAnchoredPosition({0, y});
        application.RunFrame();
    }
    ExpectFilled(list, 0, 14);
    // Jumps so far that no cell can keep its item: 200,000 / 120 makes row 1666 the first visible
    // one.
    content->SetAnchoredPosition({0, 200'000}); // as a scrollbar moves it
    application.RunFrame();
    ExpectFilled(list, 3 * 1666, 3 * 1670);
}

TEST_F(ListManagerTest, ScrollsToItemsByEachMode) {
    auto& list = Make<NumberList>();
    list.SetList(Numbers(100));
    struct Case {
        ScrollSnapMode mode;
        float position;
    };
    // Item 50 is in row 16, which starts at 16 * 120 = 1920 with its margin. The closest position
    // just shows the row at the lower edge, 2040 - 600 = 1440, and the centre is (600 - 120) / 2 =
    // 240 before 1920.
    for (auto [mode, position] : {Case{ScrollSnapMode::ClosestContentsRect, 1440},
                                  {ScrollSnapMode::TopLeft, 1920},
                                  {ScrollSnapMode::Center, 1680}}) {
        list.SetList(Numbers(100));
        EXPECT_TRUE(list.ScrollTo(50, {.Mode = mode}));
        EXPECT_EQ(list.GetContentPosition(), position);
        application.RunFrame();
        ExpectFilled(list, 48, 50);
    }
    EXPECT_FALSE(list.ScrollTo(50, {})) << "it shows already";
    list.UpdateSelection(99, {.Mode = ScrollSnapMode::TopLeft});
    // Row 33 would start at 3960, but the content is 4080 high and the window 600, so 3480 is the
    // end.
    EXPECT_EQ(list.GetContentPosition(), 3480) << "a list does not open beyond its end, to slide back";
    EXPECT_EQ(list.ScrollTo(9999.f, {}), 3480);
    list.SetContentPosition();
    list.UpdateSelection(1, {.Mode = ScrollSnapMode::TopLeft});
    EXPECT_EQ(list.GetContentPosition(), 0);
    // Goes back to the earlier position of 3480 and not to item 1, which is in the first row.
    list.UpdateSelection(1, {.Mode = ScrollSnapMode::StoredPosition, .SnapDuration = 0.2f});
    for (int i = 0; i < 15; ++i)
        application.RunFrame();
    EXPECT_EQ(list.GetContentPosition(), 3480);
    ExpectFilled(list, 87, 99);
}

TEST_F(ListManagerTest, TheWindowStaysFilledDuringAnAnimatedScroll) {
    auto& list = Make<NumberList>();
    list.SetList(Numbers(100));
    application.RunFrame();
    list.UpdateSelection(50, {.Mode = ScrollSnapMode::TopLeft, .SnapDuration = 0.3f, .DelayTime = 0.1f});
    for (int frame = 0; frame < 30; ++frame) {
        application.RunFrame();
        // The first visible row, from which five rows of three must be filled in every frame, also
        // while the scroll is delayed.
        const int first = 3 * int(list.GetContentPosition() / 120);
        ExpectFilled(list, first, first + 14);
    }
    EXPECT_EQ(list.GetContentPosition(), 1920);
}

TEST_F(ListManagerTest, AScrollToAnItemEndsTheListsOwnMovement) {
    auto& list = Make<NumberList>();
    // Tries both a jump and an animated scroll, as either could be carried on by the movement of
    // the fling.
    for (float duration : {0.f, 0.05f}) {
        list.SetList(Numbers(1000));
        Press({960, 300});
        for (float y = 340; y <= 700; y += 40)
            Move({960, y});
        Lift();
        const float flung = list.GetContentPosition();
        Frames(3);
        ASSERT_GT(list.GetContentPosition(), flung + 50) << "it goes on by itself";
        list.UpdateSelection(600, {.Mode = ScrollSnapMode::TopLeft, .SnapDuration = duration});
        Frames(60);
        // Item 600 is in row 200. After 60 frames any remaining movement would have taken the list
        // away from there.
        EXPECT_EQ(list.GetContentPosition(), 120 * 200);
    }
}

TEST_F(ListManagerTest, AHorizontalListRunsToTheLeft) {
    auto& list = Make<NumberRow>();
    list.SetList(Numbers(100));
    // A column holds five cells here, so item 6 is the second cell of the second column.
    EXPECT_EQ(list.GetView(6).gameObject().rect().AnchoredPosition(), Vector2(330, -130));
    list.ScrollTo(50, {.Mode = ScrollSnapMode::TopLeft});
    // Item 50 begins column 10, and the content moves to the left, so the position is negative.
    EXPECT_EQ(list.GetContentPosition(), -320 * 10);
    application.RunFrame();
    ExpectFilled(list, 50, 64);
}

TEST_F(ListManagerTest, ChangedAndEmptyLists) {
    auto& list = Make<NumberList>();
    list.SetList({});
    EXPECT_TRUE(list.Views().empty());
    const SharedList<int> numbers = Numbers(4);
    list.SetList(numbers, 500);
    // Four items take two rows, 240 high in a window of 600, so the requested 500 becomes 0.
    EXPECT_EQ(list.GetContentPosition(), 0) << "there is nothing to scroll";
    // The list shares these numbers with the test, but its cells show a change only after
    // UpdateViews.
    numbers[2] = 77;
    list.UpdateViews();
    EXPECT_EQ(list.GetView(2).shown, 77);
    list.SetList({});
    application.RunFrame();
}

TEST_F(ListManagerTest, AWindowThatGrowsIsFilled) {
    auto& list = Make<NumberList>();
    list.SetList(Numbers(100));
    list.transform().Parent()->gameObject().rect().SetSizeDelta({1000, 1200});
    application.RunFrame();
    // A height of 1200 shows ten rows of three.
    ExpectFilled(list, 0, 29);
    EXPECT_EQ(std::set(list.heard.begin(), list.heard.end()).size(), list.Views().size());
    // Together with the line above: the list listened once to each cell, including those added for
    // the larger window, and each already had its own item then.
    EXPECT_EQ(list.heard.size(), list.Views().size());
}

TEST_F(ListManagerTest, ASubclassChoosesItsPoolSize) {
    auto& list = Make<SmallPoolList>();
    list.SetList(Numbers(100));
    EXPECT_EQ(list.Views().size(), 9u);
}

TEST_F(ListManagerTest, CellsStandInTheCornerWhateverTheirPivot) {
    auto& list = Make<NumberList>([](RectTransform& cell) {
        cell.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        cell.SetPivot({0.5f, 0.5f});
    });
    list.SetList(Numbers(4));
    const RectTransform& cell = list.GetView(0).gameObject().rect();
    // Compares the lower left corner, which does not depend on the pivot: 10 from the left, and 10
    // + 100 below the top.
    EXPECT_EQ(cell.Position().XY() + cell.Rect().Min(), content->Position().XY() + Vector2(10, -110));
}

TEST_F(ListManagerTest, AStretchedCellFillsItsRowAndFollowsTheWindow) {
    auto& list = Make<NumberList>([](RectTransform& cell) {
        // The anchors span the whole width, so a row holds one cell, 1000 - 2 * 10 = 980 wide.
        cell.SetAnchors({0, 1}, {1, 1});
        cell.SetSizeDelta({0, 100});
    });
    list.SetList(Numbers(100));
    const RectTransform& second = list.GetView(1).gameObject().rect();
    EXPECT_EQ(second.Size(), Vector2(980, 100));
    EXPECT_EQ(second.AnchoredPosition(), Vector2(10, -130));
    const size_t count = list.Views().size();
    list.transform().Parent()->gameObject().rect().SetSizeDelta({1200, 1200});
    application.RunFrame();
    EXPECT_GT(list.Views().size(), count);
    for (const auto& view : list.Views())
        EXPECT_EQ(view->gameObject().rect().Size(), Vector2(1180, 100));
}

TEST_F(ListManagerTest, CellsThatFillTheirLineShareWhatItLeavesOver) {
    auto& list = Make<FullLineList>();
    list.SetList(Numbers(4));
    const RectTransform& third = list.GetView(2).gameObject().rect();
    // Three cells leave 40 of the 1000 over. Each gets 13.3 in width and half of that in height,
    // rounded to 313 and 107.
    EXPECT_EQ(third.Size(), Vector2(313, 107));
    EXPECT_EQ(third.AnchoredPosition(), Vector2(676, -10));
    EXPECT_EQ(list.GetView(3).gameObject().rect().AnchoredPosition(), Vector2(10, -137));

    list.transform().Parent()->gameObject().rect().SetSizeDelta({700, 600});
    application.RunFrame();
    // Only two columns fit into 700 and leave 60 over, so each cell gains 30 in width and 15 in
    // height. Item 2 moves to the second row, 10 + 115 + 20 down.
    EXPECT_EQ(list.GetView(1).gameObject().rect().Size(), Vector2(330, 115));
    EXPECT_EQ(list.GetView(2).gameObject().rect().AnchoredPosition(), Vector2(10, -145));
}

} // namespace
