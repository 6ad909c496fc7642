#include "engine/input/KeyFingers.h"

#include "engine/input/Touches.h"

#include <algorithm>

namespace engine {
namespace {

constexpr Touches::Source Slider = -100, FirstKey = -101;

std::vector<KeyFinger> keys = KeyFingers::Defaults();
bool isOn;
std::vector<const KeyFinger*> sliding; ///< the slider's keys that are down, the newest last

const KeyFinger* Find(const std::string& key) {
    auto found = std::find_if(keys.begin(), keys.end(), [&](const KeyFinger& finger) { return finger.key == key; });
    return found == keys.end() ? nullptr : &*found;
}

Touches::Source SourceOf(const KeyFinger& key) { return FirstKey - (&key - keys.data()); }

/// Half an inch within a frame: fast enough for every sensitivity, and straight, so that it stays on its lane.
Vector2 FlickDistance() { return {0, Touches::DotsPerInch() / 2}; }

} // namespace

std::vector<KeyFinger> KeyFingers::Defaults() {
    // A lane is this wide, in the fractions that places are given in.
    constexpr float Lane = 0.1172f;
    auto on = [](int lane, float height) { return Vector2{0.5f + float(lane) * Lane, height}; };
    using enum KeyAction;
    return {{"S", Flick, on(-3, 0.6f)},  {"D", Tap, on(-2, 0.6f)},   {"F", Tap, on(-1, 0.6f)},
            {"Space", Tap, on(0, 0.6f)}, {"J", Tap, on(1, 0.6f)},    {"K", Tap, on(2, 0.6f)},
            {"L", Flick, on(3, 0.6f)},   {"C", Slide, on(-2, 0.1f)}, {"V", Slide, on(-1, 0.1f)},
            {"B", Slide, on(0, 0.1f)},   {"N", Slide, on(1, 0.1f)},  {"M", Slide, on(2, 0.1f)}};
}

const std::vector<KeyFinger>& KeyFingers::All() { return keys; }

void KeyFingers::Set(std::vector<KeyFinger> value) {
    bool wasOn = isOn;
    SetOn(false);
    keys = std::move(value);
    isOn = wasOn;
}

bool KeyFingers::IsOn() { return isOn; }

void KeyFingers::SetOn(bool on) {
    isOn = on;
    if (on)
        return;
    for (const KeyFinger& key : keys)
        Touches::Release(SourceOf(key));
    Touches::Release(Slider);
    sliding.clear();
}

bool KeyFingers::Press(const std::string& name) {
    const KeyFinger* key = isOn ? Find(name) : nullptr;
    if (!key)
        return false;
    Vector2 place = Touches::InMiddle(key->place);
    switch (key->action) {
    case KeyAction::Tap:
        Touches::Press(SourceOf(*key), place);
        break;
    case KeyAction::Flick:
        Touches::Press(SourceOf(*key), place);
        Touches::Move(SourceOf(*key), place + FlickDistance());
        break;
    case KeyAction::Slide:
        if (sliding.empty())
            Touches::Press(Slider, place);
        else
            Touches::Move(Slider, place);
        sliding.push_back(key);
        break;
    }
    return true;
}

void KeyFingers::Release(const std::string& name) {
    const KeyFinger* key = isOn ? Find(name) : nullptr;
    if (!key)
        return;
    if (key->action != KeyAction::Slide) {
        Touches::Release(SourceOf(*key));
        return;
    }
    std::erase(sliding, key);
    if (sliding.empty()) // until then it stays where it is
        Touches::Release(Slider);
}

} // namespace engine
