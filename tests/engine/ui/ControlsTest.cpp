/*
 * Plays taps, presses and drags on buttons, toggles and sliders, and checks what their listeners
 * hear and how the controls look. Listeners append short words to one shared string, and Taken
 * returns and clears it, so each comparison covers only what happened since the last one and also
 * proves the order. The fixtures for toggles and sliders build on the first one and subscribe in
 * their constructors. Where a look or a scroll position changes over time, frames are run before
 * it is checked.
 */
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/DisabledColor.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/scroll/ScrollView.h"
#include "tests/engine/ReportedErrors.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;

namespace {

class ControlsTest : public InterfaceTest {
  protected:
    // Leaves the string empty, so it is also called just to drop events that a test does not care
    // about.
    std::string Taken() { return std::exchange(events, {}); }

    std::string events;
};

TEST_F(ControlsTest, AClickReachesEveryListenerEvenAfterAnError) {
    const ReportedErrors errors;
    auto& button = Make<Button>("button", {0, 0, 100, 100});
    // Subscribed first on purpose: the error is thrown before the second listener has had its
    // turn, and must be reported without stopping it.
    button.OnClick().Subscribe([] { throw Error("a mistake"); });
    button.OnClick().Subscribe([&] { events += "b"; });
    Tap({50, 50});
    EXPECT_EQ(Taken(), "b");
    EXPECT_EQ(errors.size(), 1u);

    // Replace drops both earlier listeners, so neither "b" nor another error comes from the next
    // tap.
    button.OnClick().Replace([&] { events += "c"; });
    Tap({50, 50});
    EXPECT_EQ(Taken(), "c");
}

TEST_F(ControlsTest, AClickThatIsAwaitedEndsWithTheButton) {
    auto wait = [this](Button& button) {
        // The click is asked for in the capture, before Hold receives the lambda. The lambda is
        // mutable because the captured click is awaited in place.
        Hold([this, click = button.OnClick().First()](Held) mutable -> Task<> {
            try {
                co_await click;
                events += "click";
            } catch (const OperationCanceled&) {
                events += "canceled";
            }
        }).Forget();
    };
    auto& button = Make<Button>("button", {0, 0, 100, 100});
    wait(button);
    Tap({50, 50});
    EXPECT_EQ(Taken(), "click");
    wait(button);
    // Nobody can click a destroyed button, so the wait has to end with an exception instead of
    // hanging forever.
    button.gameObject().Destroy();
    application.RunFrame();
    EXPECT_EQ(Taken(), "canceled");
}

TEST_F(ControlsTest, WhatCannotReactShowsItAndTakesTheTapAllTheSame) {
    auto& panel = Make<Button>("panel", {0, 0, 200, 200});
    // The button lies on the panel, so a tap that it let through would show up as "panel".
    auto& button = Make<Button>("button", {0, 0, 100, 100}, &panel);
    panel.OnClick().Subscribe([&] { events += "panel"; });
    button.OnClick().Subscribe([&] { events += "button"; });
    auto graphic = button.GetComponent<Image>();
    auto& color = button.gameObject().AddComponent<DisabledColor>();

    button.SetInteractable(false);
    EXPECT_TRUE(color.IsEnabled());
    Tap({50, 50});
    Frames(10);
    EXPECT_EQ(Taken(), "");
    EXPECT_EQ(graphic->Tint(), button.Colors().disabled);

    button.SetInteractable(true);
    // The component is switched on only while the button's own flag is off. A group that is not
    // interactable gives the same tint in the end, as the lines below show.
    EXPECT_FALSE(color.IsEnabled());
    auto& group = panel.gameObject().AddComponent<CanvasGroup>();
    group.SetInteractable(false);
    Frames(10);
    EXPECT_EQ(graphic->Tint(), button.Colors().disabled);
    Tap({50, 50});
    EXPECT_EQ(Taken(), "");
    group.SetInteractable(true);
    Tap({50, 50});
    EXPECT_EQ(Taken(), "button");
}

TEST_F(ControlsTest, AButtonShrinksUnderTheFingerAndAlwaysGrowsBack) {
    auto& button = Make<Button>("button", {0, 0, 100, 100});
    button.SetLook(StateLook::Scale);
    button.transform().SetLocalScale({2, 2, 1});
    auto scale = [&] { return button.transform().LocalScale().x; };
    Press({50, 50});
    Frames(10);
    // A pressed button takes 0.96 of its own scale, not a fixed size: 2 * 0.96 = 1.92.
    EXPECT_FLOAT_EQ(scale(), 1.92f);
    // Scaling alone would move this point to 50 * 1.92 = 96, so the button also has to shift a
    // little.
    EXPECT_NEAR(Canvas::ToScreen(button.transform(), {50, 50}).x, 100, 0.01); // its middle stays
    Lift();
    Frames(3); // pressed again before it is back
    // The second press meets a scale between 1.92 and 2. If that were taken as the scale to return
    // to, the button would get smaller with each quick tap.
    Press({50, 50});
    Lift();
    Frames(10);
    EXPECT_EQ(scale(), 2);

    Press({50, 50});
    Frames(10);
    // No frames run after this, so the scale has to be restored at once and not by the animation.
    button.gameObject().SetActive(false);
    EXPECT_EQ(scale(), 2);
}

TEST_F(ControlsTest, ALongPressWithAListenerReplacesTheClick) {
    auto& button = Make<Button>("button", {0, 0, 100, 100});
    button.OnClick().Subscribe([&] { events += "click "; });
    Press({50, 50});
    // Held just as long as below, but without a listener for long presses this still counts as a
    // click.
    Frames(40);
    Lift();
    EXPECT_EQ(Taken(), "click ");
    button.OnLongPress().Subscribe([&] { events += "long "; });
    Press({50, 50});
    Frames(40);
    Lift();
    Tap({50, 50});
    EXPECT_EQ(Taken(), "long click ");
}

class TogglesTest : public ControlsTest {
  protected:
    TogglesTest() {
        for (int i = 0; i < 3; ++i) {
            toggles[i] = Make<Toggle>(std::to_string(i), {float(i) * 100, 0, 100, 100});
            toggles[i]->SetGroup(group);
            toggles[i]->OnChanged().Subscribe(
                [this, i](bool on) { events += std::to_string(i) + (on ? "on " : "off "); });
        }
    }

    // Set up before the constructor body runs, which hands it to every toggle.
    ToggleGroup& group = Add("group", {}).gameObject().AddComponent<ToggleGroup>();
    Ptr<Toggle> toggles[3];
};

TEST_F(TogglesTest, TheOldOneGoesOffBeforeTheNewOneGoesOn) {
    toggles[0]->SetOn(true);
    Tap({150, 50});
    // The first word comes from SetOn, the other two from the tap on the second toggle, which
    // covers x from 100 to 200.
    EXPECT_EQ(Taken(), "0on 0off 1on ");
    EXPECT_EQ(group.Current(), toggles[1]);
}

TEST_F(TogglesTest, OnlyCodeMaySwitchAllOff) {
    toggles[0]->SetOn(true);
    Taken();
    // A tap on the toggle that is on would leave none, so the group refuses it without an event.
    // SetOn(false) from code is let through.
    Tap({50, 50});
    EXPECT_EQ(Taken(), "");
    toggles[0]->SetOn(false);
    EXPECT_EQ(Taken(), "0off ");
    EXPECT_FALSE(group.Current());

    group.SetAllowsNone(true);
    Tap({50, 50});
    Tap({50, 50});
    EXPECT_EQ(Taken(), "0on 0off ");
}

TEST_F(TogglesTest, SilentChangesDoNotNotify) {
    toggles[0]->SetOnSilently(true);
    toggles[1]->SetOnSilently(true);
    EXPECT_EQ(Taken(), "");
    // Silence concerns only the listeners; the group still keeps at most one toggle on.
    EXPECT_FALSE(toggles[0]->IsOn());
    EXPECT_TRUE(toggles[1]->IsOn());
}

class SliderTest : public ControlsTest {
  protected:
    SliderTest() {
        // The slider covers x from 100 to 300, so 20 pixels make one step of the value.
        slider.SetBounds(0, 10);
        slider.OnChanged().Subscribe([this](float value) { events += std::to_string(int(value)) + " "; });
        slider.OnRelease().Subscribe([this](float value) { events += "released " + std::to_string(int(value)); });
    }

    Slider& slider = Make<Slider>("slider", {100, 0, 200, 50});
};

TEST_F(SliderTest, TheValueFollowsTheFingerAndTheReleaseIsPublished) {
    slider.SetWholeNumbers(true);
    Press({200, 25});
    Move({262, 25});
    Move({900, 900}); // far off, it still follows
    // The press alone sets (200 - 100) / 20 = 5, then 262 gives 8.1, rounded to 8, and 900 is held
    // at the upper bound of 10.
    EXPECT_EQ(Taken(), "5 8 10 ");
    Lift();
    EXPECT_EQ(Taken(), "released 10");
}

TEST_F(SliderTest, ADragAcrossItScrollsTheListAndChangesNothing) {
    auto& list = Make<ScrollView>("list", {0, 0, 500, 500});
    auto& content = Add("content", {0, 0, 500, 800}, &list);
    list.SetContent(content);
    slider.transform().SetParent(&content);
    slider.SetWholeNumbers(true);
    slider.SetValueSilently(4);
    const auto dragUp = [&] {
        Press({240, 25});
        Move({245, 125});
        Lift();
        return Taken();
    };
    // The press at 240 sets 7. Once the finger moves mostly upwards the list takes over, and the
    // slider goes back to 4 and publishes no release.
    EXPECT_EQ(dragUp(), "7 4 ");
    EXPECT_GT(content.AnchoredPosition().y, 50);
    content.SetSize({500, 400}); // everything is shown
    // Gives the content time to come to rest, so that the next press meets the slider again.
    Frames(60);
    // With nothing to scroll the slider keeps the drag. At 245 the value is 7.25, still 7 when
    // rounded, so only the release follows.
    EXPECT_EQ(dragUp(), "7 released 7");
}

TEST_F(SliderTest, SilentChangesDoNotNotify) {
    slider.SetValueSilently(4);
    EXPECT_EQ(slider.NormalizedValue(), 0.4f);
    slider.SetValue(99);
    // 99 is limited to 10, and the missing "4 " shows that the first change was silent.
    EXPECT_EQ(Taken(), "10 ");
}

} // namespace
