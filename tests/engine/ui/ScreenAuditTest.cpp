/*
 * Builds small screens with one flaw each and checks that the audit names it, then alters the
 * screen so that the same audit finds nothing. An audit is a set of optional callbacks and a Run
 * that returns one text per problem; the tests match a telling part of each text. Most tests go on
 * changing one screen, so later expectations rest on the earlier steps. ElementsAre also fixes the
 * number and order of the problems.
 */
#include "engine/ui/inspect/ScreenAudit.h"

#include "engine/ui/Label.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/inspect/Marks.h"
#include "engine/ui/scroll/ScrollView.h"
#include "tests/engine/ui/InterfaceTest.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class ScreenAuditTest : public InterfaceTest {
  protected:
    // The text serves as the object's name too. The label takes no hits, so that it can't count as
    // covering a control.
    Label& Text(const std::string& text, Rect area, Component* parent = nullptr) {
        auto& label = Add(text, area, parent).gameObject().AddComponent<Label>();
        label.SetText(text);
        label.SetHitTarget(false);
        return label;
    }
    static std::vector<std::string> Problems() {
        // Only the path "made/up" passes for a placeholder; the other callbacks keep their
        // defaults.
        return ScreenAudit{.isPlaceholder = [](const std::string& path) { return path == "made/up"; }}.Run();
    }
};

TEST_F(ScreenAuditTest, TextMustFitItsBox) {
    Label& label = Text("Several words that wrap", {100, 100, 150, 44});
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("overflows its box of 150x44")));
    // Text that is shortened with dots is meant not to fit, so it is no longer a problem.
    label.SetEndsWithDots(true);
    EXPECT_THAT(Problems(), IsEmpty());
    // The box runs from 1850 to 2250, past the right edge of a canvas 1920 wide.
    Text("At the edge", {1850, 500, 400, 44});
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("is cut off")));
}

TEST_F(ScreenAuditTest, GlyphsMustNotCrossUnlessThatIsIntendedOrHidden) {
    Text("Left", {100, 100, 600, 44});
    // The boxes share the range from 400 to 700, but the short word "Left" ends well before it.
    Text("Right", {400, 100, 600, 44});
    EXPECT_THAT(Problems(), IsEmpty()) << "only the boxes overlap";
    Label& over = Text("Over", {110, 105, 600, 44});
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("\"Left\" crosses \"Over\"")));
    over.gameObject().AddComponent<IntendedOverlap>();
    EXPECT_THAT(Problems(), IsEmpty());
    // The panel lies over "Right" and its text starts almost at the same place. Since the panel
    // hides the glyphs behind it, nothing crosses visibly.
    Text("On a panel", {0, 0, 600, 44}, &Make<Component>("Panel", {410, 100, 600, 44}));
    EXPECT_THAT(Problems(), IsEmpty());
}

TEST_F(ScreenAuditTest, AnEnabledControlMustBeReachable) {
    Button& button = Make<Button>("Buy", {100, 100, 200, 100});
    // Covers the button from 150 to 250, which leaves 50 units free on either side.
    Make<Component>("Badge", {150, 100, 100, 100});
    EXPECT_THAT(Problems(), IsEmpty()) << "its edges are free";
    // A bare Graphic over the whole canvas takes every touch, so no part of the button can be
    // reached.
    Add("Catcher", {0, 0, 1920, 1080}).gameObject().AddComponent<Graphic>();
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("covered by Canvas/Catcher")));
    button.SetInteractable(false);
    EXPECT_THAT(Problems(), IsEmpty());
    button.SetInteractable(true);
    // As large as the catcher, but made with an Image. The audit takes that for the backdrop of a
    // popup and expects no control behind it to be reachable.
    Make<Component>("Scrim", {0, 0, 1920, 1080});
    EXPECT_THAT(Problems(), IsEmpty()) << "a popup is in front of it";
}

TEST_F(ScreenAuditTest, AFloatingWindowMayCoverControlsButNotItsOwn) {
    Make<Button>("Behind", {100, 100, 200, 100});
    auto& window = Make<FloatingWindow>("Window", {0, 0, 500, 500});
    // The window covers "Behind" entirely, which is accepted because it floats.
    EXPECT_THAT(Problems(), IsEmpty());
    Make<Button>("Own", {0, 0, 100, 100}, &window);
    // Lies over "Own" within the same window, so the exception for floating windows doesn't apply.
    Make<Component>("Badge", {0, 0, 100, 100}, &window);
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("Window/Own")));
}

TEST_F(ScreenAuditTest, AClippedControlMustBeInAList) {
    auto& window = Make<RectMask>("Window", {100, 500, 400, 300});
    // The row spans -200 to -100 in the window and is thus wholly outside the mask. Only a
    // ScrollView could bring it into sight, which is why adding one settles the problem.
    Make<Button>("Row", {0, -200, 400, 100}, &window);
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("clipped")));
    window.gameObject().AddComponent<ScrollView>();
    EXPECT_THAT(Problems(), IsEmpty());
}

TEST_F(ScreenAuditTest, AListShowsItsLastRowOrThatItGoesOn) {
    auto& list = Make<ScrollView>("List", {100, 100, 400, 300});
    auto& content = Add("Content", {0, 0, 400, 300}, &list);
    list.SetContent(content);
    // The window is 300 high. At 300 all fits; at 380 the cut of 80 shows that the list goes on;
    // at 308 the 8 hidden units are too few to tell the user so.
    for (auto [height, isSound] : {std::pair{300, true}, {308, false}, {380, true}}) {
        content.SetSize({400, float(height)});
        EXPECT_EQ(Problems().empty(), isSound) << height;
    }
    // Stretched, the list takes its height from the canvas, so the same 8 units of excess are
    // accepted.
    list.gameObject().rect().Stretch();
    content.SetSize({400, canvas.gameObject().rect().Size().y + 8});
    EXPECT_THAT(Problems(), IsEmpty()) << "another screen has another height";
}

TEST_F(ScreenAuditTest, AListThatScrollsIsWholeInTheOneAroundIt) {
    auto& outer = Make<ScrollView>("Page", {100, 100, 400, 300});
    auto& page = Add("Content", {0, 0, 400, 340}, &outer);
    auto& inner = Make<ScrollView>("List", {0, 0, 400, 200}, &page);
    auto& rows = Add("Rows", {0, 0, 400, 600}, &inner);
    outer.SetContent(page);
    inner.SetContent(rows);
    // The page of 340 in a window of 300 hides 40 units while the list inside it scrolls as well.
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("hides 40 units")));
    // Now the inner rows fit their window of 200, so only the page scrolls and its hidden part is
    // no problem.
    rows.SetSize({400, 200});
    EXPECT_THAT(Problems(), IsEmpty());
}

TEST_F(ScreenAuditTest, WhatMovesIsLeftOut) {
    Text("Title", {100, 100, 600, 44});
    const Label& notice = Text("Notice", {110, 105, 600, 44});
    Make<Button>("Buy", {100, 300, 200, 100});
    GameObject& catcher = Add("Catcher", {0, 250, 1920, 200}).gameObject();
    catcher.AddComponent<Graphic>();
    const GameObject* moving = nullptr;
    // Captures the pointer by reference, so one audit can be run again with another object moving.
    // While it is null, no object counts as moving.
    const ScreenAudit audit{.isMoving = [&](const GameObject& object) { return &object == moving; }};
    EXPECT_THAT(audit.Run(), ElementsAre(HasSubstr("crosses"), HasSubstr("covered")));
    // Leaving out the notice removes the crossing with "Title" but keeps the covered button; the
    // catcher below does the reverse.
    moving = &notice.gameObject();
    EXPECT_THAT(audit.Run(), ElementsAre(HasSubstr("covered")));
    moving = &catcher;
    EXPECT_THAT(audit.Run(), ElementsAre(HasSubstr("crosses")));
}

TEST_F(ScreenAuditTest, GeneratedPartsAndPlaceholdersMustNotBeVisible) {
    GameObject& part = Make<Component>("Part", {0, 0, 100, 100}).gameObject();
    part.SetTag(GeneratedTag);
    const auto texture = std::make_shared<Texture>(Bitmap(1, 1, Color32::White));
    texture->SetPath("made/up");
    // One part now has two problems: its tag marks it as generated, and its texture has the
    // placeholder's path.
    part.GetComponent<Image>()->SetSprite(std::make_shared<Sprite>(texture));
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("generated"), HasSubstr("made/up")));
    // An image with no opacity isn't seen, so neither problem counts.
    part.GetComponent<Image>()->SetAlpha(0);
    EXPECT_THAT(Problems(), IsEmpty());
}

} // namespace
