#pragma once
#include "engine/input/Touches.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {

/// A key that acts as a finger, so that a song can be played on a keyboard.
struct KeyFinger {
    std::string key; ///< its label: "F", ";", "Space"; on layouts without Latin letters, that of an English one
    KeyAction action = KeyAction::Tap;
    /// The touch position, from 0 to 1 within the largest centred 16:9 area of the screen.
    Vector2 place;

    bool operator==(const KeyFinger&) const = default;
};

/// The keys that act as fingers. They are only enabled while music is played, and can be configured in keys.txt in the
/// home folder.
class KeyFingers {
  public:
    /// Where a key's finger goes down, in screen pixels; nothing for a key without a use.
    using Placement = std::function<std::optional<Vector2>(const KeyFinger&)>;

    /// Five lanes in the middle, a disc on either side for flicks, and below them the slider.
    static std::vector<KeyFinger> Defaults();

    static const std::vector<KeyFinger>& All();

    /// Enabling reads the file, or creates it if missing. Disabling releases all key fingers.
    static void SetOn(bool on);
    /// Enables them for other controls than a song's lanes. Each key is a finger of its own, which does not slide.
    static void SetOn(Placement place);

    /// Called by the window. Returns false when the key is not mapped.
    static bool Press(const std::string& key);
    static void Release(const std::string& key);
};

} // namespace engine
