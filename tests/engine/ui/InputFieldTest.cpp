/*
 * Drives a text field with simulated typing, touches, clipboard and focus changes, and checks what
 * it holds, what it shows and what it reports. Input waits until the next frame, so the helpers
 * that type, press a key or compose run one frame each. The signals of the field append to one log
 * in the order in which they fire; tests compare it as a single string and empty it by reading.
 * Text that is being composed is shown at once but joins the field's own text only when it is
 * typed or the edit ends.
 */
#include "engine/ui/controls/InputField.h"

#include "engine/device/ApplicationEvents.h"
#include "engine/device/Clipboard.h"
#include "engine/input/BackKey.h"
#include "engine/input/Keyboard.h"
#include "engine/ui/controls/Button.h"
#include "tests/engine/ui/InterfaceTest.h"

using namespace engine;

namespace {

class InputFieldTest : public InterfaceTest {
  protected:
    InputFieldTest() {
        Wire(field, "_label", label);
        Wire(field, "_placeholder", placeholder);
        // Each entry ends with a space, so entries that follow one another still read apart in the
        // joined log.
        field.OnChanged().Subscribe([this](const std::string& text) { events += "changed(" + text + ") "; });
        field.OnEndEdit().Subscribe([this](const std::string& text) { events += "done(" + text + ") "; });
        field.OnSelect().Subscribe([this] { events += "selected "; });
        field.OnDeselect().Subscribe([this] { events += "deselected "; });
    }

    void Type(std::string text) {
        Keyboard::Type(std::move(text));
        application.RunFrame();
    }
    void Key(TextKey key, bool isExtending = false) {
        Keyboard::Press(key, isExtending);
        application.RunFrame();
    }
    void Compose(std::string text) {
        Keyboard::Compose(std::move(text));
        application.RunFrame();
    }
    // Hands out the log and leaves it empty, so the next call gives only what fired in between.
    std::string Taken() { return std::exchange(events, {}); }

    // Declared before the label and the placeholder, because members are built in this order and
    // both are added as children of the field.
    InputField& field = Make<InputField>("field", {0, 0, 400, 60});
    Label& label = Add("text", {10, 10, 380, 40}, &field).gameObject().AddComponent<Label>();
    Label& placeholder = Add("placeholder", {10, 10, 380, 40}, &field).gameObject().AddComponent<Label>();
    std::string events;
};

TEST_F(InputFieldTest, ATapBeginsTheEditAndAnotherEndsItBeforeItClicks) {
    auto& button = Make<Button>("button", {500, 0, 100, 100});
    button.OnClick().Subscribe([&] { events += "click "; });
    // No edit has begun, so this text is dropped and leaves nothing in the log.
    Type("lost");
    Tap({50, 30});
    EXPECT_TRUE(field.IsEditing());
    Type("ab");
    Keyboard::Type("c"); // in the frame of the tap that ends it
    Tap({550, 50});
    EXPECT_EQ(Taken(), "selected changed(ab) changed(abc) done(abc) deselected click ");
    EXPECT_FALSE(Keyboard::IsOpen());
    EXPECT_EQ(label.Text(), "abc");
    EXPECT_FALSE(placeholder.gameObject().IsActive());
}

TEST_F(InputFieldTest, KeysMoveSelectAndDelete) {
    field.SetText("日本語");
    field.Activate();
    // The edit began with the caret at the end, so one step left puts it between 本 and 語. A step
    // is a whole character, not a byte.
    Key(TextKey::Left);
    Type("x");
    EXPECT_EQ(field.Text(), "日本x語");
    Key(TextKey::Home);
    // Both steps extend the selection from the start over 日本, and the next typed text takes its
    // place.
    Key(TextKey::Right, true);
    Key(TextKey::Right, true);
    Type("_");
    EXPECT_EQ(field.Text(), "_x語");
    Key(TextKey::Delete);
    EXPECT_EQ(field.Text(), "_語");
    Key(TextKey::Backspace);
    EXPECT_EQ(field.Text(), "語");
    Key(TextKey::SelectAll);
    Key(TextKey::Backspace);
    EXPECT_EQ(field.Text(), "");
    // There is nothing left before the caret, so this changes nothing and the placeholder stays
    // visible.
    Key(TextKey::Backspace);
    EXPECT_TRUE(placeholder.gameObject().IsActive());
}

TEST_F(InputFieldTest, TypingReplacesASuggestionInItsFirstEditAlone) {
    field.SetText("Player");
    field.SelectAtNextEdit();
    Tap({50, 30});
    Type("M");
    Type("ia");
    EXPECT_EQ(field.Text(), "Mia");
    // Ends this edit and begins another. The request to select was used up by the first one, so
    // the new text is appended to "Mia" and does not replace it.
    field.OnSelectionLost();
    field.OnSelectionGained();
    Type("!");
    EXPECT_EQ(field.Text(), "Mia!");
}

TEST_F(InputFieldTest, LinesMayComeFromAnySystem) {
    field.Activate();
    // A field of one line turns the pair of carriage return and line feed into one space, not two.
    Type("one\r\ntwo");
    EXPECT_EQ(field.Text(), "one two");
}

TEST_F(InputFieldTest, TheLimitCountsAsTheServerDoes) {
    field.SetCharacterLimit(5);
    field.Activate();
    // Three letters and one face make 3 + 2 = 5. The second face would make 7, so it is dropped
    // whole.
    Type("abc😀😀");
    EXPECT_EQ(field.Text(), "abc😀"); // the faces count twice
    Key(TextKey::Home);
    Type("x");
    EXPECT_EQ(field.Text(), "abc😀");
    field.SetTextSilently("123456");
    EXPECT_EQ(field.Text(), "12345");
}

TEST_F(InputFieldTest, AnUnfinishedCompositionIsVisibleButNotPartOfTheText) {
    field.SetText("ab");
    field.Activate();
    Key(TextKey::Left);
    // Removes the entry of the selection, so that the log at the end proves that composing alone
    // reports no change.
    Taken();
    Compose("にほ");
    EXPECT_EQ(label.Text(), "aにほb");
    EXPECT_EQ(field.Text(), "ab");
    Type("日本");
    EXPECT_EQ(label.Text(), "a日本b");
    EXPECT_EQ(Taken(), "changed(a日本b) ");
}

TEST_F(InputFieldTest, ACompositionIsKeptHoweverTheEditEnds) {
    std::string read;
    auto& button = Make<Button>("button", {500, 0, 100, 100});
    // Reads the field during the click, when the composition must already be part of the text.
    button.OnClick().Subscribe([&] { read = field.Text(); });
    // The last two ways run no frame, so their events have to fire within the call itself.
    const std::function<void()> ends[] = {[&] { Tap({550, 50}); }, [] { BackKey::Press(); },
                                          [&] { field.gameObject().SetActive(false); }};
    for (const auto& end : ends) {
        field.gameObject().SetActive(true);
        field.SetText("Player");
        field.SelectAtNextEdit();
        Tap({50, 30});
        Compose("みか");
        EXPECT_EQ(label.Text(), "みか"); // in place of what is selected
        Taken();
        end();
        EXPECT_EQ(Taken(), "changed(みか) done(みか) deselected ");
        EXPECT_EQ(label.Text(), "みか");
    }
    EXPECT_EQ(read, "みか");
}

TEST_F(InputFieldTest, ACompositionIsCutToTheLimitWhenTheEditEnds) {
    field.SetCharacterLimit(5);
    field.SetText("ab");
    field.Activate();
    // The whole would count 2 + 2 + 2 = 6. Half a face cannot be kept, so the text ends at 4,
    // below the limit.
    Compose("にほ😀");
    BackKey::Press();
    EXPECT_EQ(field.Text(), "abにほ"); // the face counts twice
}

TEST_F(InputFieldTest, ATapBesideACompositionDoesNotMoveIt) {
    field.SetText("iiiiiiii");
    field.Activate();
    Compose("に");
    // This tap falls near the start of the text, where it would otherwise put the caret.
    Tap({15, 30});
    EXPECT_EQ(label.Text(), "iiiiiiiiに");
    Type("二");
    EXPECT_EQ(field.Text(), "iiiiiiii二");
}

TEST_F(InputFieldTest, ACompositionIsKeptWhenThePlayerLooksAtAnotherWindow) {
    field.Activate();
    Compose("にほ");
    ApplicationEvents::SetFocus(false);
    // The loss of focus has already made the composition part of the text, so an empty one no
    // longer removes it.
    Compose(""); // the input method forgets it
    EXPECT_EQ(field.Text(), "にほ");
    ApplicationEvents::SetFocus(true);
    Type("ん");
    EXPECT_EQ(field.Text(), "にほん");
}

TEST_F(InputFieldTest, OnlyWhatIsSelectedIsCopied) {
    Clipboard::SetText("kept");
    field.SetText("secret");
    field.Activate();
    Key(TextKey::Copy);
    Key(TextKey::Cut);
    EXPECT_EQ(Clipboard::Text(), "kept");
    Key(TextKey::SelectAll);
    field.SetPassword(true);
    // A password is not copied, and the refused cut does not delete it either. The selection
    // survives, so the cut below takes the whole text without selecting it again.
    Key(TextKey::Cut);
    EXPECT_EQ(Clipboard::Text(), "kept");
    EXPECT_EQ(field.Text(), "secret");
    field.SetPassword(false);
    Key(TextKey::Cut);
    EXPECT_EQ(Clipboard::Text(), "secret");
    EXPECT_EQ(field.Text(), "");
}

TEST_F(InputFieldTest, EnterEndsTheEditOrBeginsALine) {
    field.Activate();
    Type("a\nb");
    EXPECT_EQ(field.Text(), "a b");
    Taken();
    Key(TextKey::Enter);
    EXPECT_EQ(Taken(), "done(a b) deselected ");

    field.SetMultiLine(true);
    field.Activate();
    Key(TextKey::Enter);
    Type("c");
    EXPECT_EQ(field.Text(), "a b\nc");
    // From the end of "c" the caret goes to the nearest place in the line above, which is after
    // "a".
    Key(TextKey::Up);
    Type("_");
    EXPECT_EQ(field.Text(), "a_ b\nc");
    BackKey::Press();
    EXPECT_FALSE(field.IsEditing());
}

TEST_F(InputFieldTest, APasswordIsNeitherSeenNorChangedByTags) {
    field.SetPassword(true);
    field.SetText("<b>");
    EXPECT_EQ(label.Text(), "•••");
    field.SetPassword(false);
    // Without the password mode the same text is shown as it was typed: three characters, not a
    // tag that vanishes.
    EXPECT_EQ(label.Text(), "<b>");
    EXPECT_EQ(label.CharacterCount(), 3);
}

TEST_F(InputFieldTest, HiddenOrSwitchedOffItStopsListening) {
    field.Activate();
    field.gameObject().SetActive(false);
    // Hiding the field ends the edit at once, without a frame, and reports the end even though the
    // text is empty.
    EXPECT_EQ(Taken(), "selected done() deselected ");
    field.gameObject().SetActive(true);
    field.SetInteractable(false);
    Tap({50, 30});
    EXPECT_FALSE(field.IsEditing());
}

TEST_F(InputFieldTest, ATapPutsTheCaretBetweenTheNearestCharacters) {
    field.SetText("iiiiiiii");
    Tap({50, 30});
    const auto& third = label.Layout().Characters()[3];
    // The label begins 10 units into the field. One unit right of the left edge of the character
    // at index 3 is nearer to that edge than to the next one, so the caret goes before it.
    Tap({10 + third.left + 1, 30});
    Type("|");
    EXPECT_EQ(field.Text(), "iii|iiiii");
}

TEST_F(InputFieldTest, WhatIsTypedAfterEnterInTheSameFrameIsLost) {
    field.Activate();
    Taken();
    Keyboard::Type("a");
    Keyboard::Press(TextKey::Enter);
    Keyboard::Type("b");
    // One frame handles all three in their order: "a" is added, Enter ends the edit, and "b" finds
    // no edit to join.
    application.RunFrame();
    EXPECT_EQ(Taken(), "changed(a) done(a) deselected ");
}

} // namespace
