#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Math.h"

#include <cstdint>
#include <optional>
#include <span>

namespace engine {

ENUM(TouchPhase, Began, Moved, Stationary, Ended, Canceled)

/// What a key is for that acts as a finger. Unlike a finger it leaves no doubt about that.
ENUM(KeyAction,
     Tap,   ///< goes down and up with the key
     Flick, ///< the same, and its going down stands for a flick as well
     Slide) ///< all of these are one finger, which slides to the key pressed last

/// A finger on the screen in one frame. Places are pixels of the screen from its lower left corner.
struct Touch {
    int id = 0; ///< the lowest free number when it went down; kept until it is up
    Vector2 position;
    Vector2 movement;   ///< since the frame before
    float duration = 0; ///< seconds that the movement took; above 0
    TouchPhase phase = TouchPhase::Began;
    std::optional<KeyAction> key; ///< set for `KeyFingers`, which only play songs: controls do not hear of them

    bool IsUp() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

/// The fingers on the screen. Mouse and keys are fingers too.
///
/// Each has one phase a frame, and none is left out: a tap that is shorter than a frame begins in one and ends in the
/// next, and a flick that is as short still moves in between.
class Touches {
  public:
    /// Those of this frame, in the order in which they went down; one that is up is there for the last time.
    static std::span<const Touch> All();
    /// Null when there is none with that number.
    static const Touch* Find(int id);

    // Any finger, anywhere.
    static bool IsDown();
    static bool WentDown(); ///< in this frame
    static bool WentUp();   ///< in this frame

    /// Where the first finger is, or was last; without fingers the mouse.
    static Vector2 PointerPosition();

    /// How far the wheel was turned in this frame: y is positive away from the player.
    static Vector2 Wheel();

    /// Of the screen, whose pixels are meant everywhere here. That of a usual tablet until the device tells.
    static float DotsPerInch();

    /// A place given from 0 to 1 in the largest area of 16 to 9 in the middle of the screen, where songs are played.
    static Vector2 InMiddle(Vector2 fraction);

    // What happens to the fingers, told by window, scripts and tests. A source is whatever presses: a finger of the
    // touch panel, the mouse, a key. What it tells shows from the next frame on.

    using Source = int64_t;
    static void Press(Source source, Vector2 position, std::optional<KeyAction> key = {});
    static void Move(Source source, Vector2 position);
    static void Release(Source source);
    /// The system took all fingers away, for instance for another window.
    static void CancelAll();
    static void MovePointer(Vector2 position);
    static void TurnWheel(Vector2 distance);
    static void SetDotsPerInch(float value);

    /// Only `Input` calls these.
    static void BeginFrame();
    static void Shutdown();
};

} // namespace engine
