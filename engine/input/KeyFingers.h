#pragma once
#include "engine/input/Touches.h"

#include <string>
#include <vector>

namespace engine {

/// A key that acts as a finger, so that a song can be played at a desk.
struct KeyFinger {
    std::string key; ///< what stands on it: "F", ";", "Space"
    KeyAction action = KeyAction::Tap;
    /// Where the finger goes down, from 0 to 1 in the largest area of 16 to 9 in the middle of the screen.
    Vector2 place;

    bool operator==(const KeyFinger&) const = default;
};

/// The keys that act as fingers. They do so only while they are on: during a song. Which they are stands in keys.txt in
/// the home folder, for whoever wants others.
class KeyFingers {
  public:
    /// Five lanes in the middle, a disc on either side for flicks, and below them the slider.
    static std::vector<KeyFinger> Defaults();

    static const std::vector<KeyFinger>& All();
    /// Remembers them in the file.
    static void Set(std::vector<KeyFinger> keys);

    static bool IsOn();
    /// Switching them on reads the file, or writes it when there is none. Switching them off lifts their fingers.
    static void SetOn(bool on);

    /// Told by the window. False when the key is no finger.
    static bool Press(const std::string& key);
    static void Release(const std::string& key);
};

} // namespace engine
