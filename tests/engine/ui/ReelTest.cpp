/*
 * Checks a reel that shows a long list with a few reused cells, together with the scroller that
 * drives it. The scroller reports its position in items, the fixture passes it to the reel, and
 * the reel places and fills cells and tells the selected index. Tests scroll by code or by finger,
 * then compare the visible letters and the recorded selections. The scroller's count and the
 * reel's items are set together and have to match.
 */
#include "engine/ui/scroll/Reel.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/scroll/ReelScroller.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;

namespace {

struct Shared {
    int tapped = -1;
};

class Card : public ReelCell<std::string, Shared> {
  public:
    void UpdateContent(const std::string& item) override {
        text = item;
        ++fills;
    }
    void UpdatePosition(float value) override {
        position = value;
        // The value runs from 0 to 1 across the reel, with 0.5 in its middle. For example, 0.7
        // gives a local x of 200, one cell to the right.
        transform().SetLocalPosition({(value - 0.5f) * 1000, 0});
    }
    void Awake() override {
        // Index is read at the time of the click and not when subscribing, because a reused cell
        // shows different items over its life.
        GetComponent<Button>()->OnClick().Subscribe([this] { GetContext().tapped = Index(); });
    }
    std::string text;
    float position = 0;
    // Shared by all cards, so a test that counts has to reset it first.
    static inline int fills = 0;
};

class Cards : public Reel<std::string, Shared> {
  public:
    Ptr<GameObject> card;

  protected:
    Ptr<GameObject> CellTemplate() const override { return card; }
};

/// A reel of 1000 x 200 with its middle at 500, 100. Its cells are 200 apart.
class ReelTest : public InterfaceTest {
  protected:
    ReelTest() {
        reel.gameObject().rect().SetPivot({0.5f, 0.5f});
        reel.gameObject().rect().SetAnchoredPosition({500, 100});
        // This template stays a child of the reel next to the cells made from it, so it counts as
        // one in ChildCount.
        auto& card = Make<Button>("Card", {0, 0, 180, 200}, &reel);
        card.gameObject().rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        card.gameObject().rect().SetPivot({0.5f, 0.5f});
        card.gameObject().AddComponent<Card>();
        reel.card = card.gameObject();
        scroller.SetTrack(Axis::Horizontal, 200);
        scroller.SetOnMoved([this](float position) { reel.UpdatePosition(position); });
        reel.OnSelectionChanged([this](int index) { selected += std::to_string(index) + " "; });
        Show(10);
    }

    // Item 0 is "a", item 1 is "b" and so on, so a letter in Seen stands for an index.
    void Show(int count) {
        std::vector<std::string> items;
        for (int i = 0; i < count; ++i)
            items.push_back(std::string(1, char('a' + i)));
        scroller.SetCount(count);
        reel.UpdateContents(items);
    }
    /// The items that are seen, from left to right.
    std::string Seen() {
        // The map sorts by position, which turns any order of children into left to right. Cells
        // with equal positions would collapse into one.
        std::map<float, std::string> cells;
        for (auto& cell : reel.GetComponentsInChildren<Card>())
            cells[cell->position] = cell->text;
        std::string seen;
        for (auto& [position, text] : cells)
            seen += text;
        return seen;
    }
    std::string Taken() { return std::exchange(selected, {}); }

    // Has to be declared before the scroller, whose initializer adds itself to this object.
    Cards& reel = Make<Cards>("reel", {0, 0, 1000, 200});
    ReelScroller& scroller = reel.gameObject().AddComponent<ReelScroller>();
    std::string selected;
};

TEST_F(ReelTest, AFewCellsShowALongList) {
    // At position 0 the items stand at 0.5, 0.7 and 0.9; the fourth would be at 1.1, outside the
    // reel.
    EXPECT_EQ(Seen(), "abc");
    scroller.ScrollTo(5, 0);
    EXPECT_EQ(Seen(), "defgh");
    EXPECT_EQ(Taken(), "5 ");
    // One template and six cells are enough, though five items are seen at most here.
    EXPECT_EQ(reel.transform().ChildCount(), 1 + 6);
    EXPECT_TRUE(reel.transform().Child(1).gameObject().Name().ends_with(")"));
    Show(0);
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(Taken(), "");
    // The selection was 5, which a list of two lacks, so it moves to the last index and is told.
    Show(2); // the selection follows the shorter list
    EXPECT_EQ(Taken(), "1 ");
}

TEST_F(ReelTest, OnlyCellsThatShowSomethingElseAreFilled) {
    Card::fills = 0;
    // The fourth item would stand at 1.02 and is still outside, so moving the three cells fills
    // nothing. At position 1 it stands at 0.9 and needs one fill.
    scroller.ScrollTo(0.4f, 0);
    EXPECT_EQ(Card::fills, 0);
    scroller.ScrollTo(1, 0);
    EXPECT_EQ(Card::fills, 1);
    reel.Refresh();
    // Refresh fills the four visible cells again, on top of the one fill before.
    EXPECT_EQ(Card::fills, 5);
}

TEST_F(ReelTest, AnAnimatedScrollPassesEveryItemAndTellsItsEnd) {
    int ends = 0;
    scroller.SetOnScrollEnded([&] { ++ends; });
    scroller.ScrollTo(3, 0.35f);
    Frames(15);
    EXPECT_EQ(ends, 0);
    Frames(15);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(Taken(), "1 2 3 ");
    // Ten items allow the indices 0 to 9.
    EXPECT_THROW(scroller.JumpTo(10), Error);
    scroller.JumpTo(0);
    EXPECT_EQ(Taken(), "0 ");
}

TEST_F(ReelTest, ALoopTakesTheShorterWay) {
    reel.SetLoops(true);
    reel.Relayout();
    EXPECT_EQ(Seen(), "ijabc");
    // From 0 backwards to 9 is one step, so none of the items 1 to 8 is selected on the way.
    scroller.ScrollTo(9, 0.2f);
    Frames(20);
    EXPECT_EQ(Taken(), "9 ");
    EXPECT_EQ(Seen(), "hijab");
    // In a loop an index past the end wraps, so 10 leads to item 0 by one step forward.
    scroller.ScrollTo(10, 0.2f); // as an arrow to the next asks for it
    Frames(20);
    EXPECT_EQ(Taken(), "0 ");
}

TEST_F(ReelTest, ItFollowsTheFingerAndComesToRestAtAnItem) {
    Press({500, 100});
    for (int x = 500; x >= 330; x -= 10)
        Move({float(x), 100});
    // 170 units at 200 per item make 0.85.
    EXPECT_NEAR(scroller.Position(), 0.85f, 0.1f);
    // Holding still takes the speed out of the finger, so the reel settles at the nearest item, 1.
    Frames(10);
    Lift();
    Frames(40);
    EXPECT_EQ(scroller.Position(), 1);

    Press({300, 100}); // a quick flick goes further
    Move({450, 100});
    Move({600, 100});
    Lift();
    Frames(60);
    EXPECT_EQ(scroller.Position(), 0);

    // Disabling shuts out the finger only; scrolling by code goes on working.
    scroller.SetEnabled(false);
    Press({500, 100});
    Move({100, 100});
    Lift();
    EXPECT_EQ(scroller.Position(), 0);
    scroller.ScrollTo(2, 0.1f);
    Frames(10);
    EXPECT_EQ(scroller.Position(), 2);
}

TEST_F(ReelTest, ATapDuringAScrollDecidesWhereItEnds) {
    scroller.ScrollTo(1, 0.35f);
    Frames(3);
    Press({500, 100});
    // The press has caught the scroll on its way, short of item 1.
    EXPECT_NE(scroller.Position(), 1);
    scroller.ScrollTo(4, 0.35f); // as the tapped cell asks for it
    // The release must not settle at the nearest item, as that would undo the scroll asked for
    // while the finger was down.
    Lift();
    Frames(40);
    EXPECT_EQ(scroller.Position(), 4);
}

TEST_F(ReelTest, ATappedCellReportsWhatItShowsNow) {
    scroller.JumpTo(4);
    // Item 4 is in the middle at x = 500, so x = 700 meets item 5.
    Tap({700, 100});
    EXPECT_EQ(reel.GetContext().tapped, 5);
}

} // namespace

COMPONENT(Card)
COMPONENT(Cards)
