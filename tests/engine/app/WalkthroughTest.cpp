/*
 * Tests scripted walks through an interface: text steps that tap, drag, type, wait and check. The
 * fixture writes the steps to a file, plays them while it runs frames, and returns the error
 * without the file's path, so a test compares just the line, the step and the reason. Clicks on
 * Music are counted, which tells whether a tap arrived at its button. Rectangles are given as x,
 * y, width and height, with y growing upwards.
 */
#include "engine/app/Walkthrough.h"

#include "engine/input/BackKey.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/scroll/ScrollView.h"
#include "tests/engine/ui/InterfaceTest.h"

#include <fstream>

using namespace engine;

namespace {

/// A screen with a footer of two buttons, of which the second opens a popup.
class WalkthroughTest : public InterfaceTest {
  protected:
    WalkthroughTest() {
        popup.SetActive(false);
        // The line break and the size tag are there to show that steps see plain text: "Hello
        // you".
        Add("Title", {0, 0, 300, 50}, &popup.transform())
            .gameObject()
            .AddComponent<Label>()
            .SetText("Hello\n<size=50%>you</size>");
        music.OnClick().Subscribe([this] {
            ++clicks;
            popup.SetActive(true);
        });
    }
    ~WalkthroughTest() override { std::filesystem::remove(file); }

    /// Plays the steps. Returns the error, or an empty text.
    std::string Play(const std::string& steps) {
        // The stream is a temporary, closed at the end of this line, so the file is complete
        // before it is played.
        std::ofstream(file) << steps;
        std::string problem;
        auto task = Hold([&](Held) -> Task<> {
            // Caught inside the coroutine, so that the task finishes normally and the loop below
            // can end.
            try {
                co_await Walkthrough::Play(file);
            } catch (const Error& error) {
                problem = error.what();
            }
        });
        // The limit turns a walk that hangs into a failed check.
        for (int i = 0; !task.IsDone() && i < 10000; ++i)
            application.RunFrame();
        EXPECT_TRUE(task.IsDone());
        // What remains begins with the line number, as in ":1: jump: there is no such step".
        return problem.starts_with(file.string()) ? problem.substr(file.string().size()) : problem;
    }

    RectTransform& footer = Add("Footer", {0, 0, 1920, 200});
    // Home is made before Music, which gives the order for ordinals such as Caption#2.
    Button& home = Make<Button>("Home", {0, 0, 200, 200}, &footer);
    Button& music = Make<Button>("Music", {200, 0, 200, 200}, &footer);
    GameObject& popup = Make<Component>("Popup", {500, 500, 300, 300}).gameObject();
    int clicks = 0;
    // The process number keeps tests that run at the same time from sharing a file.
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("walk." + std::to_string(getpid()));
};

TEST_F(WalkthroughTest, ItTapsWaitsAndReads) {
    // A # with a blank after it begins a remark, and empty lines are skipped. A # right before a
    // digit is kept, as in "Momo #1" or Caption#2.
    EXPECT_EQ(Play("# to the popup\n"
                   "tap Footer/Music # a button\n"
                   "wait Popup within 1\n"
                   "\n"
                   "expect Hello you\n"),
              "");
    EXPECT_EQ(clicks, 1);
}

TEST_F(WalkthroughTest, ItScrollsTypesAndGoesBack) {
    auto& list = Make<ScrollView>("List", {1000, 300, 400, 300});
    // The content is 1000 high in a view of 300, so y -700 shows its top: -700 + 1000 = 300.
    // Dragging up by 200 brings it to about -500.
    auto& content = Add("Content", {0, -700, 400, 1000}, &list);
    list.SetContent(content);
    auto& name = Make<InputField>("Name", {0, 600, 100, 50});
    EXPECT_EQ(Play("drag List up 200\n"
                   "tap Name\n"
                   "type Momo #1\n"
                   "back\n"),
              "");
    EXPECT_NEAR(content.AnchoredPosition().y, -500, 40);
    EXPECT_EQ(name.Text(), "Momo #1");
    // Going back ends the editing but keeps the text that was typed.
    EXPECT_FALSE(name.IsEditing());
}

TEST_F(WalkthroughTest, ItTapsByLabelAndByOrdinal) {
    auto caption = [&](Button& button, const char* text) {
        Add("Caption", {0, 0, 200, 200}, &button).gameObject().AddComponent<Label>().SetText(text);
    };
    // "No songs" contains the searched text and comes first, so a search for the first part match
    // would tap Home.
    caption(home, "No songs");
    caption(music, "songs");
    EXPECT_EQ(Play("tap \"songs\""), "");
    EXPECT_EQ(clicks, 1) << "the exact text wins";
    // Two taps on the caption of Music reach its button and count; the one on Home's caption does
    // not.
    EXPECT_EQ(Play("tap Footer/Caption#2 times 2\ntap Caption#1"), "");
    EXPECT_EQ(clicks, 3);
    // The path limits the search to the popup, whose text is a different one.
    EXPECT_EQ(Play("tap Popup/\"songs\" within 1"), ":1: tap Popup/\"songs\" within 1: no such text is shown");
}

TEST_F(WalkthroughTest, OnlyReadableTextCounts) {
    auto& list = Make<ScrollView>("List", {1000, 300, 400, 300});
    list.gameObject().AddComponent<RectMask>();
    auto& content = Add("Content", {0, -700, 400, 1000}, &list);
    list.SetContent(content);
    // At first the row is at 300 - 700 + 100 = -300, below the screen. After a drag of 400 it is
    // at about 100, on the screen but below the list, which begins at 300 and is masked.
    Add("Row", {0, 100, 400, 50}, &content).gameObject().AddComponent<Label>().SetText("Last");
    Add("Away", {2000, 0, 400, 50}).gameObject().AddComponent<Label>().SetText("Gone");
    EXPECT_TRUE(Play("expect Last within 1").ends_with("it is off the screen"));
    EXPECT_TRUE(Play("expect Gone within 1").ends_with("it is off the screen"));
    EXPECT_TRUE(Play("drag List up 400\nexpect Last within 1").ends_with("it is clipped"));
    // Clipped text counts as absent, so the first step passes although the row exists.
    EXPECT_EQ(Play("absent \"Last\"\nscroll List down to \"Last\"\nexpect Last"), "");
    EXPECT_EQ(Play("absent Row within 1"), ":1: absent Row within 1: it is shown");
    Make<Component>("Sheet", {0, 0, 1920, 1080});
    EXPECT_TRUE(Play("expect Last within 1").ends_with("it is covered by Canvas/Sheet"));
}

TEST_F(WalkthroughTest, AnObserverHasTwoFramesBeforeInputTakesEffect) {
    std::vector<int> seen;
    const auto walkthrough = std::make_shared<Walkthrough>();
    // Called before each input. The observer lets two layouts pass and then notes the clicks; an
    // input that took effect earlier would already be counted.
    walkthrough->SetBeforeInput([&](const Walkthrough::Step&) {
        Hold([&](Held) -> Task<> {
            co_await AfterLayout();
            co_await AfterLayout();
            seen.push_back(clicks);
        }).Forget();
    });
    // Going back counts as a click too, so the three inputs make 3 and the notes read 0, 1, 2.
    const auto back = BackKey::Listen([&] { return ++clicks > 0; });
    const Task<> play = walkthrough->PlayAsync({{"tap", "Footer/Music times 2", file, 1}, {"back", "", file, 2}});
    for (int i = 0; !play.IsDone() && i < 1000; ++i)
        application.RunFrame();
    EXPECT_EQ(clicks, 3);
    EXPECT_EQ(seen, (std::vector{0, 1, 2}));
}

TEST_F(WalkthroughTest, AnErrorSaysWhereAndWhy) {
    EXPECT_EQ(Play("tap Home\ntap Header/Music"), ":2: tap Header/Music: there is no such object");
    EXPECT_EQ(Play("wait Popup"), ":1: wait Popup: it is hidden");
    EXPECT_EQ(Play("jump"), ":1: jump: there is no such step");
    music.SetInteractable(false);
    EXPECT_EQ(Play("tap Music"), ":1: tap Music: it is switched off");
    // Music is still switched off, yet the cover is the reason that is given.
    Make<Component>("Cover", {0, 0, 1920, 1080});
    EXPECT_EQ(Play("tap Music"), ":1: tap Music: it is covered by Canvas/Cover");
    EXPECT_EQ(clicks, 0);
}

} // namespace
