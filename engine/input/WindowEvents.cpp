#include "engine/input/WindowEvents.h"

#include "engine/device/ApplicationEvents.h"
#include "engine/device/Clipboard.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/input/BackKey.h"
#include "engine/input/KeyFingers.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Touches.h"

#include <SDL.h>
#include <algorithm>
#include <map>

namespace engine {
namespace {

constexpr Touches::Source Mouse = -1, MirroredMouse = -2;

Vector2 Mirrored(Vector2 place) { return Screen::Size() - place; }

/// With the Control key, the mouse acts as two fingers that mirror each other about the centre, for pinching.
void TakeButton(const SDL_MouseButtonEvent& event) {
    if (event.which == SDL_TOUCH_MOUSEID || event.button != SDL_BUTTON_LEFT)
        return; // SDL also reports each touch as a mouse event
    if (event.type == SDL_MOUSEBUTTONUP) {
        Touches::Release(Mouse);
        Touches::Release(MirroredMouse);
        return;
    }
    Vector2 place = Window::ToScreen({float(event.x), float(event.y)});
    Touches::Press(Mouse, place);
    if (SDL_GetModState() & KMOD_CTRL)
        Touches::Press(MirroredMouse, Mirrored(place));
}

void TakeMotion(const SDL_MouseMotionEvent& event) {
    if (event.which == SDL_TOUCH_MOUSEID)
        return;
    Vector2 place = Window::ToScreen({float(event.x), float(event.y)});
    Touches::MovePointer(place);
    Touches::Move(Mouse, place);
    Touches::Move(MirroredMouse, Mirrored(place));
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GetWindowFromID(event.windowID), &width, &height);
    Vector2 place = Window::ToScreen({event.x * float(width), event.y * float(height)});
    if (event.type == SDL_FINGERDOWN)
        Touches::Press(event.fingerId, place);
    else
        Touches::Move(event.fingerId, place);
    if (event.type == SDL_FINGERUP)
        Touches::Release(event.fingerId);
}

/// Whether the layout labels the key with a letter outside the Latin alphabet.
bool IsForeignLetter(const SDL_Keysym& key) { return key.sym > 0x7f && !(key.sym & SDLK_SCANCODE_MASK); }

/// The key's label. On a layout without Latin letters, it is the one that an English layout has in that position.
std::string LabelOf(const SDL_Keysym& key) {
    const std::string label = SDL_GetKeyName(key.sym);
    const bool isMapped = std::ranges::count(KeyFingers::All(), label, &KeyFinger::key) > 0;
    return isMapped || !IsForeignLetter(key) ? label : SDL_GetScancodeName(key.scancode);
}

bool IsFullScreenKey(const SDL_Keysym& key) {
    return key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && key.mod & KMOD_ALT);
}

bool TakeTextKey(const SDL_Keysym& key) {
    static const std::map<SDL_Keycode, TextKey> plain = {
        {SDLK_LEFT, TextKey::Left},           {SDLK_RIGHT, TextKey::Right},   {SDLK_UP, TextKey::Up},
        {SDLK_DOWN, TextKey::Down},           {SDLK_HOME, TextKey::Home},     {SDLK_END, TextKey::End},
        {SDLK_BACKSPACE, TextKey::Backspace}, {SDLK_DELETE, TextKey::Delete}, {SDLK_RETURN, TextKey::Enter},
        {SDLK_KP_ENTER, TextKey::Enter}};
    static const std::map<SDL_Keycode, TextKey> withControl = {
        {SDLK_a, TextKey::SelectAll}, {SDLK_c, TextKey::Copy}, {SDLK_x, TextKey::Cut}};
    const bool hasControl = key.mod & (KMOD_CTRL | KMOD_GUI);
    const SDL_Keycode code = hasControl ? SDL_GetKeyFromName(LabelOf(key).c_str()) : key.sym;
    if (code == SDLK_v && hasControl) {
        if (std::string text = Clipboard::Text(); !text.empty()) // it may hold a picture
            Keyboard::Type(std::move(text));
        return true;
    }
    auto& keys = hasControl ? withControl : plain;
    auto found = keys.find(code);
    if (found != keys.end())
        Keyboard::Press(found->second, key.mod & KMOD_SHIFT);
    return found != keys.end();
}

void TakeKey(const SDL_KeyboardEvent& event) {
    if (event.type == SDL_KEYUP)
        return KeyFingers::Release(LabelOf(event.keysym));
    if (IsFullScreenKey(event.keysym)) {
        if (!event.repeat)
            Window::ToggleFullScreen();
        return;
    }
    if (Keyboard::IsOpen() && TakeTextKey(event.keysym))
        return;
    if (event.repeat)
        return;
    if (event.keysym.sym == SDLK_AC_BACK || event.keysym.sym == SDLK_ESCAPE)
        BackKey::Press();
    else if (!Keyboard::IsOpen())
        KeyFingers::Press(LabelOf(event.keysym));
}

/// The screen's resolution is independent of the window's size, so the density in pixels per inch changes with the
/// window.
void MeasureDensity(SDL_Window* window) {
    float density = 0;
    if (!window || SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), nullptr, &density, nullptr) || density <= 0)
        return;
    float pixelsPerPoint = Window::ToScreen({1, 0}).x - Window::ToScreen({0, 0}).x;
    if (pixelsPerPoint > 0)
        Touches::SetDotsPerInch(density * pixelsPerPoint);
}

void TakeWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_LOST:
        Touches::CancelAll();
        ApplicationEvents::SetFocus(false);
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        ApplicationEvents::SetFocus(true);
        break;
    case SDL_WINDOWEVENT_MINIMIZED:
        ApplicationEvents::SetPaused(true);
        break;
    case SDL_WINDOWEVENT_RESTORED:
        ApplicationEvents::SetPaused(false);
        break;
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_MOVED:
        MeasureDensity(SDL_GetWindowFromID(event.windowID));
        break;
    }
}

void Take(const SDL_Event& event) {
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return TakeButton(event.button);
    case SDL_MOUSEMOTION:
        return TakeMotion(event.motion);
    case SDL_MOUSEWHEEL:
        return Touches::TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        return TakeFinger(event.tfinger);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return TakeKey(event.key);
    case SDL_TEXTINPUT:
        if (event.text.windowID) // else the focus is lost, and this is the composition, which the field has kept
            Keyboard::Type(event.text.text);
        return;
    case SDL_TEXTEDITING:
        return Keyboard::Compose(event.edit.text);
    case SDL_TEXTEDITING_EXT:
        Keyboard::Compose(event.editExt.text);
        return SDL_free(event.editExt.text);
    case SDL_WINDOWEVENT:
        return TakeWindow(event.window);
    }
}

/// Keeps the input method beside the text that is being edited. It stops between two texts, so that what it has
/// composed for one does not go along into the next.
void FollowKeyboard() {
    static int edit = -1; // the one for which the input method runs; SDL begins with it on
    if (SDL_IsTextInputActive()) {
        if (edit != Keyboard::Edit())
            SDL_StopTextInput();
        return;
    }
    edit = Keyboard::Edit();
    if (!Keyboard::IsOpen())
        return;
    // Converts screen pixels to window points, which count from the top.
    Vector2 corner = Window::ToScreen({0, 0}), step = Window::ToScreen({1, 1}) - corner;
    Rect place = Keyboard::TextArea();
    SDL_Rect rect{int((place.x - corner.x) / step.x), int((place.Max().y - corner.y) / step.y),
                  int(place.width / step.x), int(-place.height / step.y)};
    SDL_SetTextInputRect(&rect);
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // without it, a long composition comes in pieces
    SDL_StartTextInput();
    // Some answer the stop with their composition, which arrives only now. The field has kept it.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
}

} // namespace

void WindowEvents::Read() {
    if (!Window::IsOpen())
        return;
    FollowKeyboard();
    SDL_PumpEvents();
    SDL_Event event;
    // The window handles SDL_QUIT itself.
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_QUIT + 1, SDL_LASTEVENT) > 0)
        Take(event);
}

} // namespace engine
