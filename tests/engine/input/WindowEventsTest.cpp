/*
 * Pushes hand-made SDL events into the queue and checks what reaches the engine: touches, text for
 * the open field, the back key, the clipboard shortcut and the full-screen switch. The events are
 * handled while a frame runs, so each helper that reads a result runs one first. The events are
 * addressed to window 1, the one that the application opens.
 */
#include "engine/app/Application.h"
#include "engine/device/Clipboard.h"
#include "engine/draw/Screen.h"
#include "engine/input/BackKey.h"
#include "engine/input/KeyFingers.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Touches.h"

#include <SDL.h>
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// An invisible window that receives simulated system events.
class WindowEventsTest : public testing::Test {
  protected:
    std::string Phases() {
        application.RunFrame();
        std::string phases;
        for (const Touch& touch : Touches::All())
            phases += ToText(touch.phase) + " ";
        return phases;
    }
    // SDL gives the place of a finger as fractions of the window, with y growing downwards from
    // the upper edge.
    static void Finger(uint32_t type, float x, float y) {
        SDL_Event event{};
        event.tfinger = {.type = type, .fingerId = 5, .x = x, .y = y, .windowID = 1};
        SDL_PushEvent(&event);
    }
    static void Key(uint32_t type, SDL_Keycode key, uint16_t modifiers = 0,
                    SDL_Scancode position = SDL_SCANCODE_UNKNOWN) {
        SDL_Event event{};
        event.key = {.type = type, .windowID = 1, .keysym = {.scancode = position, .sym = key, .mod = modifiers}};
        SDL_PushEvent(&event);
    }

    // A text event has a fixed buffer of 32 bytes with the terminator, and longer text is cut; a
    // longer composition needs SDL_TEXTEDITING_EXT.
    static void Text(uint32_t type, const char* text, uint32_t window = 1) {
        SDL_Event event{};
        event.text = {.type = type, .windowID = window};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        SDL_PushEvent(&event);
    }
    /// What the field that is being edited gets in the next frame.
    std::string Typed() {
        // Each event adds a ";", so an event with an empty text can be told from no event at all.
        application.RunFrame();
        std::string typed;
        for (const TextEvent& event : Keyboard::Take())
            typed += event.text + ";";
        return typed;
    }
    // Throws away what two frames deliver, because text that comes in so soon after a change of
    // field is dropped anyway. Afterwards a test starts with nothing pending.
    void Edit(Rect place) {
        Keyboard::Close();
        Keyboard::Open(place);
        Typed();
        Typed();
    }

    Application application{{.headless = true, .draw = true}};
};

TEST_F(WindowEventsTest, FingersArriveInPixelsFromTheLowerLeft) {
    Finger(SDL_FINGERDOWN, 0.25f, 0.5f);
    EXPECT_EQ(Phases(), "Began ");
    const Vector2 place = Touches::All()[0].position, screen = Screen::Size();
    EXPECT_NEAR(place.x, screen.x * 0.25f, 1);
    EXPECT_NEAR(place.y, screen.y * 0.5f, 1);
    Finger(SDL_FINGERMOTION, 0.25f, 0.6f);
    EXPECT_EQ(Phases(), "Moved ");
    // The height 0.5 is the same from either edge, so it is this movement that proves y is turned
    // over: 0.6 lies lower in the window than 0.5.
    EXPECT_LT(Touches::All()[0].movement.y, 0);

    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT, .windowID = 1, .event = SDL_WINDOWEVENT_FOCUS_LOST};
    SDL_PushEvent(&event);
    EXPECT_EQ(Phases(), "Canceled ");
    // The finger was canceled with the focus, so its late lift must not show up as another touch.
    Finger(SDL_FINGERUP, 0.5f, 0.25f);
    EXPECT_EQ(Phases(), "");
}

TEST_F(WindowEventsTest, KeysArePlayedGoBackOrWrite) {
    KeyFingers::SetOn(true);
    Key(SDL_KEYDOWN, SDLK_f);
    EXPECT_EQ(Phases(), "Began ");
    Key(SDL_KEYUP, SDLK_f);
    EXPECT_EQ(Phases(), "Ended ");

    int backs = 0;
    BackKey::Listen([&] { return ++backs, true; });
    Key(SDL_KEYDOWN, SDLK_ESCAPE);
    Phases();
    EXPECT_EQ(backs, 1);

    Keyboard::Open({0, 0, 100, 50});
    Key(SDL_KEYDOWN, SDLK_f);
    Key(SDL_KEYDOWN, SDLK_BACKSPACE);
    Key(SDL_KEYDOWN, SDLK_a, KMOD_LCTRL);
    // While a field is open, the F key that was played as a finger above begins no touch.
    EXPECT_EQ(Phases(), "");
    auto events = Keyboard::Take();
    // F is missing because letters arrive as text events; key events deliver only editing keys and
    // shortcuts.
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].key, TextKey::Backspace);
    EXPECT_EQ(events[1].key, TextKey::SelectAll);
    EXPECT_TRUE(SDL_IsTextInputActive());
    Keyboard::Close();
    // Closing the field takes effect on SDL's text input during the next frame, not at once.
    Phases();
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(WindowEventsTest, ALongCompositionArrivesWhole) {
    // Fifteen characters of three bytes each make 45 bytes, more than a plain editing event can
    // hold.
    const std::string text = "きょうはとてもいいてんきですね";
    Edit({0, 0, 100, 50});
    EXPECT_TRUE(SDL_GetHintBoolean(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, SDL_FALSE)); // else it comes in pieces
    SDL_Event event{};
    // The text of an extended event is owned by the one who takes it from the queue and is
    // released with SDL_free, so it has to be a copy made by SDL's allocator.
    event.editExt = {.type = SDL_TEXTEDITING_EXT, .windowID = 1, .text = SDL_strdup(text.c_str())};
    SDL_PushEvent(&event);
    EXPECT_EQ(Typed(), text + ";");
}

TEST_F(WindowEventsTest, ACompositionDoesNotGoAlongIntoTheNextField) {
    Edit({0, 0, 100, 50});
    Keyboard::Close();
    // No frame runs in between, so the two frames in which leftovers are dropped are still to
    // come: "ha" falls into the first, "han" into the second, and "geul" arrives after them.
    Keyboard::Open({0, 60, 100, 50});
    Text(SDL_TEXTEDITING, "ha"); // the input method has not noticed yet
    EXPECT_EQ(Typed(), "");
    Text(SDL_TEXTINPUT, "han"); // some hand it over when they are stopped
    EXPECT_EQ(Typed(), "");
    Text(SDL_TEXTINPUT, "geul");
    EXPECT_EQ(Typed(), "geul;");
}

TEST_F(WindowEventsTest, ACompositionIsNotTypedAgainWhenTheFocusIsLost) {
    Edit({0, 0, 100, 50});
    // SDL puts window 0 into a text event when no window has the keyboard focus.
    Text(SDL_TEXTINPUT, "han", 0);
    EXPECT_EQ(Typed(), "");
}

TEST_F(WindowEventsTest, NothingIsPastedFromAnEmptyClipboard) {
    Clipboard::SetText("");
    Edit({0, 0, 100, 50});
    Key(SDL_KEYDOWN, SDLK_v, KMOD_LCTRL);
    EXPECT_EQ(Typed(), ""); // ";" would be an empty text in place of the selection
}

TEST_F(WindowEventsTest, ALayoutWithoutLatinLettersIsPlayedByPosition) {
    constexpr SDL_Keycode CyrillicA = 0x430, CyrillicF = 0x444; // where F and A are on an English layout
    KeyFingers::SetOn(true);
    Key(SDL_KEYDOWN, CyrillicA, 0, SDL_SCANCODE_F);
    EXPECT_EQ(Phases(), "Began ");
    Key(SDL_KEYUP, CyrillicA, 0, SDL_SCANCODE_F);
    EXPECT_EQ(Phases(), "Ended ");
    // A Latin label wins over the position, so this key counts as O and begins no touch.
    Key(SDL_KEYDOWN, SDLK_o, 0, SDL_SCANCODE_S); // Dvorak has Latin labels
    EXPECT_EQ(Phases(), "");

    Keyboard::Open({0, 0, 100, 50});
    Key(SDL_KEYDOWN, CyrillicF, KMOD_LCTRL, SDL_SCANCODE_A);
    Phases();
    const auto events = Keyboard::Take();
    ASSERT_EQ(events.size(), 1u);
    EXPECT_EQ(events[0].key, TextKey::SelectAll);
    Keyboard::Close();
}

TEST_F(WindowEventsTest, F11AndAltEnterFillTheDisplay) {
    // Runs a frame first so that the pushed key is handled. The flag is also contained in
    // SDL_WINDOW_FULLSCREEN_DESKTOP, so either kind of full screen counts.
    const auto isFull = [this] {
        Phases();
        return (SDL_GetWindowFlags(SDL_GetWindowFromID(1)) & SDL_WINDOW_FULLSCREEN) != 0;
    };
    Key(SDL_KEYDOWN, SDLK_F11);
    EXPECT_TRUE(isFull());
    Key(SDL_KEYDOWN, SDLK_RETURN, KMOD_LALT);
    EXPECT_FALSE(isFull());
}

} // namespace
