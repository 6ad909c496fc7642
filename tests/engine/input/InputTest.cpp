/*
 * Feeds keys, back presses, typed text and touch scripts into a headless application and checks
 * what comes out as touches or events. A case presses something, and Phases then runs one frame
 * and returns the phases of all touches in a row, such as "Ended Stationary ". As each call of
 * Phases moves the input on by a frame, the order and number of calls matter even where the result
 * is ignored.
 */
#include "engine/app/Application.h"
#include "engine/input/BackKey.h"
#include "engine/input/KeyFingers.h"
#include "engine/input/Keyboard.h"
#include "engine/input/TouchScript.h"
#include "engine/input/Touches.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <fstream>
#include <gtest/gtest.h>

using namespace engine;

namespace {

class InputTest : public testing::Test {
  protected:
    std::string Phases() {
        application.RunFrame();
        std::string phases;
        for (const Touch& touch : Touches::All())
            phases += ToText(touch.phase) + " ";
        return phases;
    }

    Application application{{.headless = true}};
};

TEST_F(InputTest, KeysAreFingersOnlyWhileASongAsksForThem) {
    EXPECT_FALSE(KeyFingers::Press("F"));
    KeyFingers::SetOn(true);
    EXPECT_TRUE(KeyFingers::Press("F"));
    EXPECT_TRUE(KeyFingers::Press("J"));
    EXPECT_EQ(Phases(), "Began Began ");
    EXPECT_LT(Touches::All()[0].position.x, Touches::All()[1].position.x);
    KeyFingers::Release("F");
    EXPECT_EQ(Phases(), "Ended Stationary ");
    // J is still held here. Switching the keys off ends its finger instead of leaving it down.
    KeyFingers::SetOn(false);
    EXPECT_EQ(Phases(), "Ended ");
}

TEST_F(InputTest, AKeyReportsItsGesture) {
    KeyFingers::SetOn(true);
    KeyFingers::Press("S");
    EXPECT_EQ(Phases(), "Began ");
    EXPECT_EQ(Phases(), "Stationary ");
    EXPECT_EQ(Touches::All()[0].key, KeyAction::Flick);
    KeyFingers::Release("S");
    EXPECT_EQ(Phases(), "Ended ");
}

TEST_F(InputTest, TheKeysOfTheSliderAreOneFinger) {
    KeyFingers::SetOn(true);
    KeyFingers::Press("C");
    Phases();
    // The second key moves the finger that the first one put down. Letting go of the first changes
    // nothing while the second is held, and the finger ends with the last key.
    KeyFingers::Press("B");
    EXPECT_EQ(Phases(), "Moved ");
    KeyFingers::Release("C");
    EXPECT_EQ(Phases(), "Stationary ");
    KeyFingers::Release("B");
    EXPECT_EQ(Phases(), "Ended ");
}

TEST_F(InputTest, PlayersMayChooseOtherKeys) {
    KeyFingers::SetOn(true); // writes the file with the usual ones
    auto keys = KeyFingers::All();
    EXPECT_EQ(keys.size(), KeyFingers::Defaults().size());
    const auto file = Folders::Home() / "keys.txt";
    // Adds a line to the usual keys: the gesture, a place in fractions, and the name of the key,
    // which may contain a blank.
    WriteFileSafely(file, ReadFile(file) + "Tap 0.25 0.5 Left Shift\n");
    // Reads the file again although the keys are on already. A file with a line that makes no
    // sense, as below, leads back to the usual keys.
    KeyFingers::SetOn(true);
    EXPECT_TRUE(KeyFingers::Press("Left Shift"));
    Phases();
    EXPECT_EQ(Touches::All()[0].position, Touches::InMiddle({0.25f, 0.5f}));

    WriteFileSafely(file, "Hop 1 2 X\n");
    KeyFingers::SetOn(true);
    EXPECT_EQ(KeyFingers::All(), KeyFingers::Defaults());
}

TEST_F(InputTest, TheNewestActiveListenerReceivesTheBackKey) {
    std::string heard;
    bool isOldStale = false;
    // The comma appends the letter and then returns whether the press was dealt with.
    BackKey::Listen([&] { return heard += "a", true; });
    BackKey::Listen([&] { return heard += "b", true; }, [&] { return isOldStale; });
    // The newest listener is asked alone. Its false does not pass the press on to an older one but
    // calls the refusal, hence "c-". Once it is disposed of, b answers, and when b counts as
    // stale, a does.
    auto newest = BackKey::Listen([&] { return heard += "c", false; });
    BackKey::SetRefused([&] { heard += "-"; });

    BackKey::Press();
    newest.Dispose();
    BackKey::Press();
    isOldStale = true;
    BackKey::Press();
    EXPECT_EQ(heard, "c-ba");

    bool isBlocked = true;
    BackKey::IgnoreWhile([&] { return isBlocked; });
    BackKey::Press();
    EXPECT_EQ(heard, "c-ba");
}

TEST_F(InputTest, TypedTextArrivesInTheNextFrameWhileTheKeyboardIsOpen) {
    // Nothing is open yet, so this text is dropped and must not turn up later.
    Keyboard::Type("lost");
    Keyboard::Open({});
    Keyboard::Type("a");
    Keyboard::Press(TextKey::Left);
    EXPECT_TRUE(Keyboard::Take().empty());
    application.RunFrame();
    auto events = Keyboard::Take();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].text, "a");
    // Taking the events also removes them.
    EXPECT_TRUE(Keyboard::Take().empty());
}

class TouchScriptTest : public InputTest {
  protected:
    void Start(const std::string& text) {
        // The stream is a temporary that closes at the end of this statement, so the file is
        // complete before the script reads it.
        std::ofstream(file) << text;
        TouchScript::Start(file);
    }
    ~TouchScriptTest() override { std::filesystem::remove(file); }

    // The process id keeps test programs that run at the same time from using the same file.
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("touches." + std::to_string(getpid()));
};

TEST_F(TouchScriptTest, TouchesComeAtTheirTimesOfTheSong) {
    Start("# a tap and a hold\n"
          "10    down a 0.25 0.5\n"
          "10.02 up   a\n"
          "\n"
          "10.02 down b 0.75 0.5 # at the same time\n");
    double song = 0;
    // The script follows this clock and not the frames. At 10.01 only the first touch is due; at
    // 10.03 both lines of 10.02 are, and they arrive in the same frame.
    TouchScript::SetClock([&] { return song; });
    EXPECT_EQ(Phases(), "");
    song = 10.01;
    EXPECT_EQ(Phases(), "Began ");
    EXPECT_EQ(Touches::All()[0].position, Touches::InMiddle({0.25f, 0.5f}));
    song = 10.03;
    EXPECT_EQ(Phases(), "Ended Began ");
}

TEST_F(TouchScriptTest, AnErrorNamesFileAndLine) {
    // Each message follows the path of the file and begins with the number of the line, counted
    // from 1. Times may be equal, as in the case above, but must not go back.
    for (auto [text, message] : std::vector<std::pair<const char*, const char*>>{
             {"1 down a 0 0\n2 push a 0 0", ":2: down, move or up is missing"},
             {"x down a 0 0", ":1: not a time: x"},
             {"1 down a 0", ":1: the place is missing"},
             {"1 press # nothing", ":1: the key is missing"},
             {"1 up a 0 0", ":1: too much: 0"},
             {"2 up a\n1 up a", ":2: earlier than the line before"},
         }) {
        try {
            Start(text);
            // Reached only if the script was accepted, which would otherwise pass unnoticed.
            ADD_FAILURE() << text;
        } catch (const Error& error) {
            EXPECT_EQ(error.what(), file.string() + message);
        }
    }
}

} // namespace
