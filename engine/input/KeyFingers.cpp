/*
 * Turns keys into touches, so that the game can be played on a keyboard. `SetOn` loads the keys
 * from a file or writes the defaults there; `Press` and `Release` then translate key names into
 * calls of `Touches`. With a placement, each key has a finger of its own, put where the placement
 * says. Without one, the keys that slide share a single finger.
 */
#include "engine/input/KeyFingers.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <SDL_keyboard.h>
#include <algorithm>
#include <sstream>

namespace engine {
namespace {

// Keys count downwards from `FirstKey`, so the third key is source -103 and none collides with
// `Slider`.
constexpr Touches::Source Slider = -100, FirstKey = -101;

std::vector<KeyFinger> keys = KeyFingers::Defaults();
bool isOn;
KeyFingers::Placement placement;       ///< null during a song
// These point into `keys`, so the list must be cleared before `keys` is replaced.
std::vector<const KeyFinger*> sliding; ///< the slider's keys that are down, the newest last

const KeyFinger* Find(const std::string& key) {
    auto found = std::find_if(keys.begin(), keys.end(), [&](const KeyFinger& finger) { return finger.key == key; });
    return found == keys.end() ? nullptr : &*found;
}

// The key must be an element of `keys` itself, not a copy, because its address gives its index.
Touches::Source SourceOf(const KeyFinger& key) { return FirstKey - (&key - keys.data()); }

std::filesystem::path File() { return Folders::Home() / "keys.txt"; }

void Write() {
    std::ostringstream text;
    text
        << "# One key a line: Tap, Flick or Slide, the position of its finger from 0 to 1, and the label of the key.\n";
    for (const KeyFinger& key : keys)
        text << ToText(key.action) << ' ' << key.place.x << ' ' << key.place.y << ' ' << key.key << '\n';
    WriteFileSafely(File(), text.str(), AtomicFile::Flush::Later); // a song is about to begin
}

// Throws on a malformed line or if no key remains, but merely skips a key whose name SDL does not
// know.
std::vector<KeyFinger> Read() {
    std::vector<KeyFinger> read;
    int number = 0;
    for (const std::string& line : Split(ReadFile(File()), "\n")) {
        ++number;
        if (Trim(line).empty() || line.starts_with('#'))
            continue;
        std::istringstream words(line);
        std::string action, key;
        KeyFinger finger;
        words >> action >> finger.place.x >> finger.place.y;
        // Takes the rest of the line, since names such as "Left Shift" contain spaces. If a number
        // before it is missing, the stream has failed and the key stays empty, which the check
        // below reports.
        std::getline(words, key);
        finger.key = Trim(key);
        const auto parsed = ParseEnum<KeyAction>(action);
        if (!parsed || finger.key.empty())
            throw Error(File().string() + ":" + std::to_string(number) +
                        ": expected something like \"Tap 0.5 0.6 Space\"");
        const SDL_Keycode code = SDL_GetKeyFromName(finger.key.c_str());
        if (code == SDLK_UNKNOWN) {
            Log::Warning(File().string() + ":" + std::to_string(number) + ": no key is named \"" + finger.key + '"');
            continue;
        }
        finger.key = SDL_GetKeyName(code); // as the window reports it: "space" is "Space"
        finger.action = *parsed;
        read.push_back(finger);
    }
    if (read.empty())
        throw Error(File().string() + " names no key");
    return read;
}

} // namespace

std::vector<KeyFinger> KeyFingers::Defaults() {
    // The width of a lane, as a fraction of the play area.
    constexpr float Lane = 0.1172f;
    // Lane 0 is the middle; lane -3 lies at 0.5 - 3 * 0.1172 = 0.1484.
    auto on = [](int lane, float height) { return Vector2{0.5f + float(lane) * Lane, height}; };
    using enum KeyAction;
    return {{"S", Flick, on(-3, 0.6f)},  {"D", Tap, on(-2, 0.6f)},   {"F", Tap, on(-1, 0.6f)},
            {"Space", Tap, on(0, 0.6f)}, {"J", Tap, on(1, 0.6f)},    {"K", Tap, on(2, 0.6f)},
            {"L", Flick, on(3, 0.6f)},   {"C", Slide, on(-2, 0.1f)}, {"V", Slide, on(-1, 0.1f)},
            {"B", Slide, on(0, 0.1f)},   {"N", Slide, on(1, 0.1f)},  {"M", Slide, on(2, 0.1f)}};
}

const std::vector<KeyFinger>& KeyFingers::All() { return keys; }

void KeyFingers::SetOn(bool on) {
    // Lifts all fingers while the old keys are still there, because their sources depend on the
    // positions in `keys`.
    for (const KeyFinger& key : keys)
        Touches::Release(SourceOf(key));
    Touches::Release(Slider);
    sliding.clear();
    placement = nullptr;
    isOn = on;
    if (!on)
        return;
    // If `Read` throws, nothing is assigned and these remain.
    keys = Defaults();
    try {
        if (std::filesystem::exists(File()))
            keys = Read();
        else
            Write();
    } catch (const std::exception& error) {
        Log::Warning(error.what()); // a song can still be played with the default keys
    }
}

void KeyFingers::SetOn(Placement place) {
    // Comes first because it clears the placement.
    SetOn(true);
    placement = std::move(place);
}

bool KeyFingers::Press(const std::string& name) {
    const KeyFinger* key = isOn ? Find(name) : nullptr;
    if (!key)
        return false;
    if (placement) {
        // Without a control for the key nothing is touched, but the press still counts as handled.
        if (const auto control = placement(*key))
            Touches::Press(SourceOf(*key), *control, key->action);
        return true;
    }
    const Vector2 place = Touches::InMiddle(key->place);
    if (key->action != KeyAction::Slide) {
        Touches::Press(SourceOf(*key), place, key->action);
        return true;
    }
    // The first key puts the finger down and further ones move it. Pressing C and then V moves it
    // to V; releasing C leaves it there, and releasing V lifts it.
    if (sliding.empty())
        Touches::Press(Slider, place, key->action);
    else
        Touches::Move(Slider, place);
    sliding.push_back(key);
    return true;
}

void KeyFingers::Release(const std::string& name) {
    const KeyFinger* key = isOn ? Find(name) : nullptr;
    if (!key)
        return;
    // Mirrors the choice in `Press`: with a placement, even a sliding key has its own finger.
    if (placement || key->action != KeyAction::Slide) {
        Touches::Release(SourceOf(*key));
        return;
    }
    std::erase(sliding, key);
    if (sliding.empty()) // otherwise the slider's finger stays where it is
        Touches::Release(Slider);
}

} // namespace engine
