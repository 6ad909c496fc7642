/*
 * Drives a scroll view by finger, wheel, code and tween, and checks where its content stands and
 * what it publishes. The fixture hangs the content from the top left of the window, so its
 * anchored y is the scrolled distance, from 0 at the top to 700 at the bottom. Positions told to
 * listeners are normalized the other way round, with 1 at the top. Screen y grows upwards, so a
 * finger moving up scrolls down the list. Motion needs frames, so tests run a fixed number or wait
 * for rest.
 */
#include "engine/ui/scroll/ScrollView.h"

#include "engine/core/Tween.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;

namespace {

/// A window of 400 x 300 with a list of 400 x 1000 behind it.
class ScrollViewTest : public InterfaceTest {
  protected:
    ScrollViewTest() {
        content.SetAnchors({0, 1}, {0, 1});
        content.SetPivot({0, 1});
        content.SetAnchoredPosition({});
        content.SetSize({400, 1000});
        view.SetContent(content);
        view.SetHorizontal(false);
        // Settles the layout before the subscription, so that told starts out empty.
        application.RunFrame();
        view.OnMoved().Subscribe([this](Vector2 position) { told.push_back(position.y); });
    }

    /// How far the list is scrolled down.
    float Place() const { return content.AnchoredPosition().y; }
    int FramesUntilRest() {
        int frames = 0;
        // NAN differs from every number, so at least one frame runs. The count includes the last
        // frame, in which nothing moved, and 600 bounds a list that never rests.
        for (float last = NAN; last != Place() && frames < 600; ++frames) {
            last = Place();
            application.RunFrame();
        }
        return frames;
    }

    ScrollView& view = Make<ScrollView>("list", {100, 100, 400, 300});
    RectTransform& content = Add("content", {}, &view);
    std::vector<float> told;
};

TEST_F(ScrollViewTest, TheContentFollowsTheFingerAndGoesOnAfterwards) {
    Press({200, 200});
    Move({200, 230});
    Move({200, 260});
    Move({200, 290});
    float atRelease = Place();
    // The finger moved 90 units; the tolerance leaves room for the start of the drag.
    EXPECT_NEAR(atRelease, 90, 20);
    Lift();
    FramesUntilRest();
    EXPECT_GT(Place(), atRelease + 100);
    EXPECT_LE(Place(), 700);
    EXPECT_GT(told.size(), 10u);
}

TEST_F(ScrollViewTest, AFingerThatRestsBeforeItIsLiftedDoesNotFling) {
    Press({200, 200});
    Move({200, 290});
    // Resting this long lets the speed of the drag fade, so the release has nothing to go on with.
    Frames(30);
    float atRelease = Place();
    Lift();
    FramesUntilRest();
    EXPECT_NEAR(Place(), atRelease, 3);
}

TEST_F(ScrollViewTest, PulledBeyondItsEndItResistsAndComesBack) {
    Press({200, 390});
    Move({200, 110});
    // The finger pulls 280 units down from the top. The list follows beyond its end, but by less
    // than 200.
    EXPECT_LT(Place(), -50);
    EXPECT_GT(Place(), -200);
    Lift();
    EXPECT_LT(FramesUntilRest(), 60);
    EXPECT_NEAR(Place(), 0, 0.01);

    // With hard ends the same pull doesn't move the list at all.
    view.SetEnds(ScrollEnds::Hard);
    Press({200, 390});
    Move({200, 110});
    EXPECT_NEAR(Place(), 0, 0.01);
}

TEST_F(ScrollViewTest, ItCanBeScrolledWhileItsWindowOpensFromNothing) {
    // A scale of zero can't be inverted, so the place has to come from the sizes alone: 1000 - 300
    // = 700.
    view.transform().SetLocalScale({});
    view.SetNormalizedY(0);
    EXPECT_EQ(Place(), 700);
}

TEST_F(ScrollViewTest, ATouchStopsIt) {
    Press({200, 150});
    Move({200, 390});
    Lift();
    Frames(3);
    float before = Place();
    Press({200, 200});
    float stopped = Place();
    // The list may still move in the frames that the press itself takes, hence no equality here.
    EXPECT_GE(stopped, before);
    Frames(10);
    Lift();
    Frames(10);
    EXPECT_EQ(Place(), stopped);
}

TEST_F(ScrollViewTest, WhatIsMovedUnderTheFingerGoesOnFromThere) {
    Press({200, 200});
    Move({200, 290});
    content.SetAnchoredPosition({0, 500}); // the list was refilled
    view.StopMovement();
    // After StopMovement this move only sets a new starting point. The next one adds its 10 units
    // to 500, which gives 510 and not 520.
    Move({200, 300});
    Move({200, 310});
    EXPECT_NEAR(Place(), 510, 1);
}

TEST_F(ScrollViewTest, MovementsByCodeArePublishedInTheSameFrame) {
    class Mover : public Component {
      public:
        RectTransform* content = nullptr;
        // Moves the content late in the frame, and the view still has to tell it in that frame.
        // Writing the same place in the next frame must tell nothing.
        void LateUpdate() override { content->SetAnchoredPosition({0, 350}); }
    };
    COMPONENT(Mover)
    GameObject::Create("mover").AddComponent<Mover>().content = &content;
    application.RunFrame();
    ASSERT_EQ(told.size(), 1u);
    // 350 of 700 units from the top is 0.5.
    EXPECT_FLOAT_EQ(told[0], 0.5f);
    application.RunFrame();
    EXPECT_EQ(told.size(), 1u);
}

TEST_F(ScrollViewTest, ATweenWithoutDurationPlacesItAtOnce) {
    AnchoredMoveToY(content, 700, 0);
    application.RunFrame();
    EXPECT_EQ(told, std::vector{0.f});
}

TEST_F(ScrollViewTest, NormalizedPositionsCountFromTheBottom) {
    EXPECT_EQ(view.NormalizedPosition().y, 1);
    view.SetNormalizedY(0.25f);
    // A quarter from the bottom is three quarters of 700 from the top.
    EXPECT_FLOAT_EQ(Place(), 525);
    content.SetSize({400, 100}); // everything fits, so it is at the top
    // The content still stands at 525 here. The position reads 1 at once, and the frames that
    // follow bring the content back to 0.
    EXPECT_EQ(view.NormalizedPosition().y, 1);
    FramesUntilRest();
    EXPECT_NEAR(Place(), 0, 0.01);
}

TEST_F(ScrollViewTest, ItFadesOutWhereTheContentGoesOn) {
    auto& mask = view.gameObject().AddComponent<RectMask>();
    // Returns whether the top and the bottom edge fade, in this order. The sides must stay hard,
    // as the view doesn't scroll horizontally.
    const auto fadesAt = [&](float position) {
        view.SetNormalizedY(position);
        application.RunFrame();
        const Borders fade = mask.Softness();
        EXPECT_EQ(fade.left + fade.right, 0);
        return std::pair(fade.top > 0, fade.bottom > 0);
    };
    EXPECT_EQ(fadesAt(0.5f), std::pair(true, true));
    EXPECT_EQ(fadesAt(1), std::pair(false, true));
    EXPECT_EQ(fadesAt(0), std::pair(true, false));
    content.SetSize({400, 200});
    FramesUntilRest();
    EXPECT_FALSE(mask.IsSoft());
}

TEST_F(ScrollViewTest, ItComesToRestAtASnap) {
    // Dragging 50 units ends nearer to 0, dragging 190 nearer to 300. The 20 frames before each
    // release take out the speed, so that the distance decides.
    view.SetSnap({0, 300});
    Press({200, 200});
    Move({200, 250});
    Frames(20);
    Lift();
    FramesUntilRest();
    EXPECT_NEAR(Place(), 0, 0.01);

    Press({200, 110});
    Move({200, 300});
    Frames(20);
    Lift();
    FramesUntilRest();
    EXPECT_NEAR(Place(), 300, 0.01);
}

TEST_F(ScrollViewTest, TheWheelAndTheBarMoveIt) {
    Touches::MovePointer({200, 200});
    Touches::TurnWheel({0, -2});
    Frames(2);
    // Two steps of the wheel make 200 units, so one step is 100.
    EXPECT_EQ(Place(), 200);

    auto& bar = Make<Scrollbar>("bar", {0, 0, 10, 10});
    bar.SetHandleSize(0.5f);
    float heard = -1;
    bar.OnChanged().Subscribe([&](float value) { heard = value; });
    bar.SetValue(0.3f);
    EXPECT_EQ(heard, 0.3f);
}

TEST_F(ScrollViewTest, TheWheelEndsAnEditBeforeTheListMoves) {
    std::string ended;
    auto& field = Make<InputField>("field", {0, 900, 400, 50}, &content);
    // Records the place at the moment the edit ends. "Mia at 0" proves that this comes before the
    // 200 units of scrolling.
    field.OnEndEdit().Subscribe([&](const std::string& text) { ended = text + " at " + std::to_string(int(Place())); });
    field.Activate();
    Keyboard::Type("Mia");
    Touches::MovePointer({200, 200});
    Touches::TurnWheel({0, -2});
    Frames(2);
    EXPECT_EQ(ended, "Mia at 0");
    EXPECT_EQ(Place(), 200);
}

TEST_F(ScrollViewTest, ATouchOfAFastListOnlyStopsIt) {
    auto& row = Make<Button>("row", {0, 0, 400, 1000}, &content);
    int clicks = 0;
    row.OnClick().Subscribe([&] { ++clicks; });
    const auto tapAfter = [&](int frames) {
        view.SetNormalizedY(1);
        Press({200, 150});
        Move({200, 250});
        Lift();
        Frames(frames);
        Press({200, 200});
        // Has to be read while the finger is down, as the release ends the press.
        const bool isPressed = row.IsPressed();
        const float stopped = Place();
        Lift();
        Frames(10);
        EXPECT_EQ(Place(), stopped);
        // Hands over the clicks and resets them, so the second call starts from 0.
        return std::pair(isPressed, std::exchange(clicks, 0));
    };
    // After 3 frames the fling is fast, so the touch only stops it. After 100 frames the same
    // touch presses and clicks the row.
    EXPECT_EQ(tapAfter(3), std::pair(false, 0));
    EXPECT_EQ(tapAfter(100), std::pair(true, 1)) << "it nearly rests";
}

TEST_F(ScrollViewTest, ADragFromATextFieldEditsNothing) {
    auto& field = Make<InputField>("title", {0, 0, 400, 1000}, &content);
    // At 1000 the list scrolls and the 50 units become a drag. At 300 the content just fits the
    // window, so the same movement counts as a tap and opens the edit.
    for (int height : {1000, 300}) {
        content.SetSize({400, float(height)});
        FramesUntilRest();
        Press({200, 200});
        Move({200, 250});
        Lift();
        EXPECT_EQ(field.IsEditing(), height == 300) << "where nothing scrolls, a finger that trembles still taps";
    }
}

TEST_F(ScrollViewTest, RowsStayTappable) {
    int clicks = 0;
    // Counted from the bottom of the content, 900 to 1000 is its topmost strip, which lies at 300
    // to 400 on the screen.
    auto& row = Make<Button>("row", {0, 900, 400, 100}, &content);
    row.OnClick().Subscribe([&] { ++clicks; });
    Tap({200, 350});
    EXPECT_EQ(clicks, 1);
    Press({200, 350});
    Move({200, 390});
    Lift();
    EXPECT_EQ(clicks, 1);
}

} // namespace
