/*
 * Sends simulated touches, pointer moves and wheel turns through the interface and checks which
 * component hears which event, and in what order. Small recording components append their object's
 * name and the event to one shared string; a test acts, then compares that string and empties it
 * through the fixture. Objects made later lie in front of earlier ones at the same place, and the
 * tests about covering and quick taps depend on this order. Exact strings also prove that no
 * further event arrived.
 */
#include "engine/ui/pointer/Pointers.h"

#include "engine/ui/CanvasGroup.h"
#include "tests/engine/ReportedErrors.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;

namespace {

std::string events;

// Puts a space before every entry but the first, so two events read "a.down a.up" and an
// expectation needs no trailing space.
void Tell(const Component& component, const std::string& event) {
    events += (events.empty() ? "" : " ") + component.Name() + event;
}

class Pressed : public Component, public PressHandler {
  public:
    void OnPointerDown(const PointerEvent&) override { Tell(*this, ".down"); }
    void OnPointerUp(const PointerEvent& event) override { Tell(*this, event.isDragging ? ".up(drag)" : ".up"); }
};
class Clicked : public Component, public ClickHandler {
  public:
    // Runs after the click has been recorded, so a click whose action throws still shows up in the
    // events.
    std::function<void()> action;
    void OnPointerClick(const PointerEvent&) override {
        Tell(*this, ".click");
        if (action)
            action();
    }
};
class Hovered : public Component, public HoverHandler {
  public:
    void OnPointerEnter(const PointerEvent&) override { Tell(*this, ".enter"); }
    void OnPointerExit(const PointerEvent&) override { Tell(*this, ".exit"); }
};
class Held : public Component, public LongPressHandler {
  public:
    // The answer to a long press: true claims the touch and suppresses the click, false lets the
    // click follow on release.
    bool takes = true;
    bool OnLongPressed(const PointerEvent&) override {
        Tell(*this, ".hold");
        return takes;
    }
};
class Dragged : public Component, public DragHandler, public DropHandler {
  public:
    Vector2 way, last;
    std::optional<Axis> axis; ///< the only one that it follows
    // With no axis set, value_or gives back the direction asked about, so the comparison holds for
    // both directions. With Horizontal set, a vertical drag is refused.
    bool Follows(Axis way) const override { return way == axis.value_or(way); }
    void OnBeginDrag(const PointerEvent& event) override {
        Tell(*this, ".begin");
        last = event.position;
    }
    void OnDrag(const PointerEvent& event) override {
        // Sums the steps since the place that OnBeginDrag was given. Whatever the finger covered
        // before that place is missing from the sum.
        way += event.position - last;
        last = event.position;
    }
    void OnEndDrag(const PointerEvent&) override { Tell(*this, ".end"); }
    void OnDrop(const PointerEvent& event) override { Tell(*this, ".drop(" + event.dragged->Name() + ")"); }
};
class Wheeled : public Component, public WheelHandler {
  public:
    void OnWheel(const PointerEvent& event) override { Tell(*this, ".wheel" + std::to_string(int(event.wheel.y))); }
};

class PointersTest : public InterfaceTest {
  protected:
    // The string is global and outlives a test, so anything recorded since the last Taken of an
    // earlier test has to go.
    PointersTest() { events.clear(); }

    // Reading also empties the string, so each expectation covers just what happened since the
    // previous one.
    std::string Taken() { return std::exchange(events, {}); }
};

TEST_F(PointersTest, EachKindOfEventGoesToTheNearestObjectThatHandlesIt) {
    auto& panel = Make<Clicked>("panel", {0, 0, 500, 500});
    panel.gameObject().AddComponent<Pressed>();
    auto& area = Make<Pressed>("area", {100, 100, 200, 200}, &panel);
    Make<Component>("icon", {50, 50, 50, 50}, &area);
    // The icon spans 150 to 200 on both axes, so it is hit, but it handles nothing. Down and up
    // stop at its parent, the area; the area has no click handler, so the click climbs on to the
    // panel, whose own Pressed stays silent.
    Tap({160, 160});
    EXPECT_EQ(Taken(), "area.down area.up panel.click");
    Tap({20, 20});
    EXPECT_EQ(Taken(), "panel.down panel.up panel.click");
    Tap({600, 600});
    EXPECT_EQ(Taken(), "");
}

TEST_F(PointersTest, AClickNeedsDownAndUpOnTheSameObject) {
    Make<Clicked>("a", {0, 0, 100, 100});
    Make<Clicked>("b", {100, 0, 100, 100});
    Press({50, 50});
    Move({150, 50});
    Lift();
    EXPECT_EQ(Taken(), "");
    Press({50, 50});
    Move({150, 50});
    // The finger may leave the object in between: only the places of down and up count, as nothing
    // here follows drags.
    Move({60, 50});
    Lift();
    EXPECT_EQ(Taken(), "a.click");
}

// Quick taps would otherwise fall through from "Choose" to "Pay".
TEST_F(PointersTest, WhatOpensUnderATappingFingerTakesNoTapForAMoment) {
    auto& first = Make<Clicked>("choose", {0, 0, 100, 100});
    Make<Clicked>("other", {800, 800, 100, 100});
    auto& opening = Make<Clicked>("pay", {0, 0, 100, 100});
    opening.gameObject().SetActive(false);
    first.action = [&] { opening.gameObject().SetActive(true); };
    // Reckons a Tap as two frames, so tapEvery(12, 4) adds 10 frames after each tap to start the
    // taps 12 frames apart.
    const auto tapEvery = [&](int frames, int times) {
        for (int i = 0; i < times; ++i) {
            Tap({50, 50});
            Frames(frames - 2);
        }
        return Taken();
    };
    // The last of the four taps comes about 36 frames after "pay" has opened and is still ignored,
    // while below a single tap after 30 frames counts. So the wait can't be a fixed time since the
    // opening; quick taps in between prolong it.
    EXPECT_EQ(tapEvery(12, 4), "choose.click");
    Tap({850, 850});
    EXPECT_EQ(Taken(), "other.click") << "another place is not meant by mistake";

    opening.gameObject().SetActive(false);
    // Lets the effect of the earlier taps run out, so that the next series starts afresh.
    Frames(60);
    EXPECT_EQ(tapEvery(30, 3), "choose.click pay.click pay.click") << "calm taps count";
    EXPECT_EQ(tapEvery(5, 3), "pay.click pay.click pay.click") << "what has been there takes any taps";
}

TEST_F(PointersTest, AQuickTapDoesNotGoThroughTheSecondOfTwoPopups) {
    Make<Clicked>("screen", {0, 0, 500, 500});
    auto& second = Make<Clicked>("second", {60, 0, 100, 100});
    auto& first = Make<Clicked>("first", {0, 0, 160, 100});
    for (auto* popup : {&first, &second})
        popup->action = [popup] { popup->gameObject().SetActive(false); };
    // At x = 50 only the first popup is hit, since the second begins at 60. The later taps at x =
    // 70 meet the second popup and then the screen that it uncovers.
    Tap({50, 50});
    Frames(60);
    Tap({70, 50});
    // Four frames are too few for the screen to accept a tap at the place where a popup has just
    // closed.
    Frames(4);
    Tap({70, 50});
    EXPECT_EQ(Taken(), "first.click second.click");
}

TEST_F(PointersTest, ASecondFingerTapsNothingThatTheFirstHasJustOpened) {
    auto& first = Make<Clicked>("choose", {0, 0, 100, 100});
    auto& opening = Make<Clicked>("pay", {0, 0, 100, 100});
    opening.gameObject().SetActive(false);
    first.action = [&] { opening.gameObject().SetActive(true); };
    Press({50, 50}, 1);
    // Release goes straight to Touches and not through Lift, so the release of the first finger is
    // directly followed by the press of the second, 5 units beside it.
    Touches::Release(1);
    Press({55, 50}, 2);
    Lift(2);
    EXPECT_EQ(Taken(), "choose.click");
}

TEST_F(PointersTest, ARowThatScrollsUnderTheFingerTakesTapsAtOnce) {
    auto& list = Make<Dragged>("list", {0, 0, 500, 500});
    Make<Clicked>("next", {0, 0, 500, 100}, &list);
    auto& row = Make<Clicked>("row", {0, 0, 500, 100}, &list);
    row.action = [&] { row.gameObject().SetActive(false); }; // it scrolls away
    Tap({50, 50});
    // The same 4 frames lead to an ignored tap between popups. Here both rows belong to one parent
    // that follows drags, and the row behind must accept the tap at once.
    Frames(4);
    Tap({50, 50});
    EXPECT_EQ(Taken(), "row.click next.click");
}

TEST_F(PointersTest, WhatFollowsTheFingerCancelsTheClick) {
    auto& list = Make<Dragged>("list", {0, 0, 500, 500});
    auto& row = Make<Clicked>("row", {0, 0, 500, 100}, &list);
    row.gameObject().AddComponent<Pressed>();
    Press({50, 50});
    Move({53, 50}); // trembling is no drag
    Lift();
    EXPECT_EQ(Taken(), "row.down row.up row.click");

    Press({50, 50});
    // 40 units are a drag, unlike the 3 above. The row gets its up, marked as dragging, before the
    // list begins, and no click comes later.
    Move({50, 90});
    EXPECT_EQ(Taken(), "row.down row.up(drag) list.begin");
    Move({50, 60});
    // The finger is released over the list itself, which also handles drops, so it is told of its
    // own drop, and that before the end of the drag.
    Lift();
    EXPECT_EQ(Taken(), "list.drop(list) list.end");
}

TEST_F(PointersTest, ADragGoesToTheNearestObjectThatFollowsItsDirection) {
    auto& page = Make<Dragged>("page", {0, 0, 500, 500});
    auto& row = Make<Dragged>("row", {0, 0, 500, 100}, &page);
    const auto dragTo = [&](Vector2 place) {
        Press({50, 50});
        Move(place);
        Lift();
        // The first four letters name whoever got the begin event. The rest is cut off because the
        // drop may go to another object: a page dragged to (60, 90) is released over the row.
        return Taken().substr(0, 4);
    };
    row.axis = Axis::Horizontal;
    EXPECT_EQ(dragTo({90, 60}), "row.");
    EXPECT_EQ(dragTo({60, 90}), "page");
    page.axis = Axis::Horizontal;
    // When neither object follows a vertical drag, the nearest one with a drag handler gets it all
    // the same.
    EXPECT_EQ(dragTo({60, 90}), "row.") << "nothing follows it";
}

TEST_F(PointersTest, AFlickWithinOneFrameMovesWhatFollowsIt) {
    auto& list = Make<Dragged>("list", {0, 0, 500, 500});
    // Press, move and release are handed to Touches with no frame between them, so the whole flick
    // has to be worked off afterwards.
    Touches::Press(1, {50, 50});
    Touches::Move(1, {50, 350});
    Touches::Release(1);
    Frames(3);
    EXPECT_EQ(Taken(), "list.begin list.drop(list) list.end");
    // The finger moved 300 units. More than 280 must arrive as drag steps, so the drag has to
    // begin near the press and not at the release.
    EXPECT_GT(list.way.y, 280);
}

TEST_F(PointersTest, UpArrivesWhateverHappensToTheObjectAndTheFinger) {
    auto& button = Make<Clicked>("button", {0, 0, 100, 100});
    button.gameObject().AddComponent<Pressed>();
    button.gameObject().AddComponent<Hovered>();

    Press({50, 50});
    // Covering the button ends the hover but not the press. The up still reaches the button on
    // release, and there is no click because the finger is then over the cover.
    auto& cover = Make<Component>("cover", {0, 0, 1920, 1080}); // an input block
    Frames(1);
    EXPECT_EQ(Taken(), "button.enter button.down button.exit");
    Lift();
    EXPECT_EQ(Taken(), "button.up");
    cover.gameObject().Destroy();

    Press({50, 50});
    button.gameObject().SetActive(false);
    Frames(1);
    Lift();
    EXPECT_EQ(Taken(), "button.enter button.down button.exit button.up");
    button.gameObject().SetActive(true);

    Press({50, 50});
    // A cancelled touch ends like a release with exit and up, but never becomes a click.
    Touches::CancelAll();
    Frames(2);
    EXPECT_EQ(Taken(), "button.enter button.down button.exit button.up");

    Press({50, 50});
    // A destroyed object is the exception: neither exit nor up is recorded for it.
    button.gameObject().Destroy();
    Lift();
    EXPECT_EQ(Taken(), "button.enter button.down");
}

TEST_F(PointersTest, AHandledLongPressSuppressesTheClick) {
    auto& button = Make<Clicked>("button", {0, 0, 100, 100});
    auto& held = button.gameObject().AddComponent<Held>();
    Press({50, 50});
    // 28 frames are still too short for a long press, while the 40 frames used further down are
    // enough.
    Frames(28);
    EXPECT_EQ(Taken(), "");
    Frames(60);
    Lift();
    EXPECT_EQ(Taken(), "button.hold");

    held.takes = false;
    Press({50, 50});
    Frames(40);
    Lift();
    EXPECT_EQ(Taken(), "button.hold button.click");

    Press({50, 50});
    // Leaving the button before the time is up gives up both the long press and the click.
    Move({150, 50});
    Frames(40);
    Lift();
    EXPECT_EQ(Taken(), "");
}

TEST_F(PointersTest, SeveralFingersAreIndependent) {
    Make<Clicked>("a", {0, 0, 100, 100});
    Make<Clicked>("b", {100, 0, 100, 100});
    Press({50, 50}, 1);
    Press({150, 50}, 2);
    Lift(1);
    EXPECT_EQ(Taken(), "a.click");
    Lift(2);
    EXPECT_EQ(Taken(), "b.click");
}

TEST_F(PointersTest, TouchesGoThroughWhatDoesNotTakeThem) {
    Make<Clicked>("behind", {0, 0, 100, 100});
    auto& front = Make<Clicked>("front", {0, 0, 100, 100});
    // A flat scale in depth makes the matrix as a whole singular, yet the object must still be
    // hit.
    front.transform().SetLocalScale({1, 1, 0}); // a depth of nothing hides nothing
    Tap({50, 50});
    EXPECT_EQ(Taken(), "front.click");

    front.GetComponent<Image>()->SetHitTarget(false);
    // What lies under the finger has changed, so this waits until a tap there is accepted again.
    Frames(60);
    Tap({50, 50});
    EXPECT_EQ(Taken(), "behind.click");
    front.GetComponent<Image>()->SetHitTarget(true);

    front.gameObject().AddComponent<CanvasGroup>().SetBlocksHits(false);
    Frames(60);
    Tap({50, 50});
    EXPECT_EQ(Taken(), "behind.click");
}

TEST_F(PointersTest, AnErrorOfClickCodeIsReportedAndChangesNothingElse) {
    const ReportedErrors errors;
    auto& button = Make<Clicked>("button", {0, 0, 100, 100});
    button.action = [] { throw Error("a mistake"); };
    // A second handler on the same object, without an action. Each of the two taps must reach it
    // although the first handler throws, which gives four clicks and two reported errors.
    button.gameObject().AddComponent<Clicked>();
    Tap({50, 50});
    Tap({50, 50});
    EXPECT_EQ(errors.size(), 2u);
    EXPECT_EQ(Taken(), "button.click button.click button.click button.click");
}

TEST_F(PointersTest, TheWheelScrollsTheObjectUnderThePointer) {
    auto& list = Make<Wheeled>("list", {0, 0, 500, 500});
    // The row lies under the pointer but handles no wheel, so the event climbs to the list.
    Make<Clicked>("row", {0, 0, 500, 100}, &list);
    Touches::MovePointer({50, 50});
    Touches::TurnWheel({0, 3});
    Frames(2);
    EXPECT_EQ(Taken(), "list.wheel3");
}

COMPONENT(Pressed)
COMPONENT(Clicked)
COMPONENT(Hovered)
COMPONENT(Held)
COMPONENT(Dragged)
COMPONENT(Wheeled)

} // namespace
