#include "client/ui/controls/Tab.h"
#include "client/ui/lists/DragAndDropHelper.h"
#include "client/ui/lists/ExpandableVerticalListItem.h"
#include "client/ui/lists/HorizontalSlidingView.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/lists/Swapper.h"
#include "tests/client/ui/ControlTest.h"

namespace Zav {
namespace {

class TappedCell : public SelectableListItemViewBase<int> {
  public:
    void UpdateData(const int&) override {}
};
class TappedList : public SelectableVerticalGridListManager<TappedCell, int> {};

class FlakyRow : public ExpandableVerticalListItemViewBase<int> {
  public:
    int loads = 0;
    void UpdateData(const int&) override {}

  protected:
    Task<> SetExpandDataAsync() override {
        co_await NextFrame();
        if (++loads == 1)
            throw OperationCanceled();
    }
};

class TimedNotice : public HorizontalSlidingCell<int> {
  public:
    void Initialize(const int&) override {}

  protected:
    Task<> WaitStandbyAnimationAsync(CancellationToken token) override { co_await Delay(10, token); }
};
class TimedNotices : public HorizontalSlidingView<TimedNotice, int> {};

} // namespace
} // namespace Zav

COMPONENT(Zav::TappedCell)
COMPONENT(Zav::TappedList)
COMPONENT(Zav::FlakyRow)
COMPONENT(Zav::TimedNotice)
COMPONENT(Zav::TimedNotices)

namespace Zav {
namespace {

using Numbers = std::vector<int>;

class ListsTest : public ControlTest {
  protected:
    TappedList& MakeList() {
        auto& list = Build<TappedList>(R"(
Content: ui/lists/ListWithDetails
    Tabs  on
    List
        @TappedList
        ListItem: ui/lists/Row
            @TappedCell
)");
        list.Initialize();
        return list;
    }

    static Numbers From(int first) {
        Numbers numbers(100);
        for (int& number : numbers)
            number = first++;
        return numbers;
    }
};

TEST_F(ListsTest, ATapPublishesWhatTheCellShowsNowExactlyOnce) {
    TappedList& list = MakeList();
    const auto tapped = Record(list.OnSelected());
    list.SetList({});
    EXPECT_TRUE(IsShown("EmptyMessage"));
    list.SetList(From(0));
    list.SetList(From(1000));
    Tap("List/1");
    list.ScrollTo(50, {.Mode = Zarodor::List::ScrollSnapMode::TopLeft});
    Tap("List/51");
    EXPECT_EQ(*tapped, (Numbers{1001, 1051}));
}

TEST_F(ListsTest, AFittedListIsAsTallAsItsRowsUpToItsLimit) {
    auto& list = Build<TappedList>(R"(
Column: Parts/SheetColumn  size=[800, 900]
    List: ui/lists/List
        @LayoutElement  preferred=[-1, 500]
        @FittedHeight
        @TappedList  spacing=[0, 20]
        ListItem  height=100
            @Button
            @TappedCell
)");
    list.Initialize();
    for (const auto& [rows, height] : {std::pair(0, 320.f), {1, 100.f}, {100, 500.f}, {2, 220.f}, {5, 500.f}}) {
        list.SetList(Numbers(size_t(rows)));
        RunFrames(2);
        EXPECT_EQ(list.gameObject().rect().Size().y, height) << rows << " rows";
    }
    EXPECT_TRUE(IsShown("List/4")) << "the list had grown again";
}

TEST_F(ListsTest, AListGrowsWithItsRowsOnATallPageOnly) {
    for (const float page : {1080.f, 1440.f}) {
        auto& list = Build<TappedList>(Format(R"(
Page  size=[1920, {0}]
    List: ui/lists/List  y=-72  size=[800, 936]
        @GrowingList
        @TappedList
        ListItem  height=100
            @Button
            @TappedCell
)",
                                              page));
        list.Initialize();
        for (const auto& [rows, height] : {std::pair(3, 936.f), {11, 1100.f}, {100, 1296.f}, {2, 936.f}}) {
            list.SetList(Numbers(size_t(rows)));
            RunFrames(2);
            EXPECT_EQ(list.gameObject().rect().Size().y, page > 1080 ? height : 936) << rows << " rows";
        }
    }
}

TEST_F(ListsTest, EachTabReturnsToItsOwnPosition) {
    TappedList& list = MakeList();
    const Toggles tabs = At("Tabs").GetComponent<Tab>()->Create({"A", "B"});
    const auto show = ScrollToggleExtensions::Bind(tabs, list);
    OnSelectChanged(tabs).Subscribe([show](int tab) { show(From(0), tab); });
    list.ScrollTo(300.f, {});
    Tap("Right");
    EXPECT_EQ(list.GetContentPosition(), 0);
    Tap("Left");
    EXPECT_EQ(list.GetContentPosition(), 300);
}

TEST_F(ListsTest, ALongPageReturnsToItsPositionFromAShortOne) {
    auto& view = Build<ScrollView>(R"(
Screen
    Tabs: ui/controls/TabBar  top
    Window  size=[600, 400]
        @ScrollView  content=Content  isHorizontal=false
        Content  top  left  right
            @VerticalLayoutGroup  controlsWidth  controlsHeight
            @ContentSizeFitter  vertical=PreferredSize
            Long
                @LayoutElement  preferred=[-1, 2000]
            Short
                @LayoutElement  preferred=[-1, 100]
)");
    RectTransform& content = At("Content").rect();
    const Toggles tabs = At("Tabs").GetComponent<Tab>()->Create({"A", "B"});
    SetTabContent(tabs, false, {At("Long"), At("Short")});
    ScrollToggleExtensions::Bind(tabs, content, view, true);
    RunFrames(2);
    content.SetAnchoredPosition({0, 700});
    Tap("Right");
    EXPECT_EQ(content.AnchoredPosition().y, 0);
    Tap("Left");
    RunFrames(10);
    EXPECT_EQ(content.AnchoredPosition().y, 700);
}

TEST_F(ListsTest, ARowWhoseContentFailedStaysClosedAndOpensOnTheNextTap) {
    auto& row = Build<FlakyRow>(R"(
Row: ui/lists/ExpandableRow  width=800
    @FlakyRow
    ExpandableMask
        Expandable
            Answer
                @LayoutElement  preferred=[-1, 168]
)");
    for (float height : {96.f, 296.f, 96.f, 296.f}) {
        Tap("Toggle");
        RunFrames(20);
        EXPECT_EQ(row.gameObject().rect().Size().y, height);
    }
    EXPECT_EQ(row.loads, 2);
}

TEST_F(ListsTest, CancelledNoticesSlideOutBeforeTheShowEnds) {
    auto& notices = Build<TimedNotices>(R"(
Notices
    @TimedNotices  container=.
    CellBase  off
        @TimedNotice
        BaseRect
)");
    const CancellationSource source;
    const auto show = notices.ShowAsync({1, 2}, source.Token());
    RunFrames(19);
    const auto groups = notices.GetComponentsInChildren<CanvasGroup>();
    EXPECT_GT(groups.at(0)->Alpha(), 0.9f);
    EXPECT_LT(groups.at(1)->Alpha(), 0.3f);
    source.Cancel();
    RunFrames(6);
    EXPECT_FALSE(show.IsDone());
    RunFrames(12);
    EXPECT_TRUE(show.IsDone());
    EXPECT_EQ(groups[0]->Alpha() + groups[1]->Alpha(), 0);
    EXPECT_FALSE(groups[0]->BlocksHits()) << "what lies below could not be touched";
}

TEST_F(ListsTest, ANewNoticeTakesTheCellOver) {
    auto& notices = Build<TimedNotices>(R"(
Notices
    @TimedNotices  container=.
    CellBase  off
        @TimedNotice
        BaseRect
)");
    const CancellationSource source;
    const auto first = notices.ShowAsync({1}, source.Token());
    RunFrames(6);
    const auto second = notices.ShowAsync({2});
    source.Cancel();
    RunFrames(40);
    EXPECT_TRUE(first.IsDone());
    EXPECT_EQ(notices.GetComponentInChildren<CanvasGroup>()->Alpha(), 1);
}

TEST_F(ListsTest, ADropGoesToTheNearestItemWithinReach) {
    Build<Transform>(
        "Row\n    A  size=90\n        @Image\n    B  size=90  x=400\n        @Image\n    Ghost  size=9  off\n");
    std::string drops;
    DragAndDropHelper::Configure(
        At("Row").GetComponentsInChildren<Image>(), At("Ghost"), [](Ptr<Image> item) { return item->Name() == "A"; },
        [&](Ptr<Image> dragged, Ptr<Image> target) {
            drops += dragged->Name() + target->Name() + ' ';
            return Done();
        });
    const Vector2 a = CentreOf("A"), b = CentreOf("B");
    Drag({a, b - Vector2(99, 0)});
    Drag({a, b - Vector2(100, 0)});
    Drag({b, a});
    EXPECT_EQ(drops, "AB AA ");
    EXPECT_FALSE(IsShown("Ghost"));
}

TEST_F(ListsTest, TheSecondMemberIsSwappedWithTheMarkedOneOnce) {
    auto& swapper = Build<Swapper>(R"(
Screen
    Mode: Parts/Button
    Swapper: ui/lists/Swapper
        @Swapper  modeToggleButtons=[../Mode]
)");
    swapper.Initialize();
    Tap("Mode");
    ASSERT_TRUE(swapper.IsActive());
    std::vector<std::pair<int, int>> swaps;
    Completion<Unit> saved;
    for (int member : {1, 1, 2, 5, 3})
        swapper
            .SelectSwapTargetAsync(member, At("Mode").rect(),
                                   [&](int first, int second) {
                                       swaps.emplace_back(first, second);
                                       return Hold([&](Held) -> Task<> { co_await saved; });
                                   })
            .Forget();
    saved.Set({});
    RunFrames(1);
    EXPECT_EQ(swaps, (std::vector{std::pair(2, 5)}));
    EXPECT_FALSE(IsShown("TargetFrame"));
}

} // namespace
} // namespace Zav
