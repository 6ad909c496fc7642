#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Math.h"

#include <cstdint>
#include <optional>
#include <span>

namespace engine {

ENUM(TouchPhase, Began, Moved, Stationary, Ended, Canceled)

/// The gesture that a key performs. Unlike a real finger's, it is unambiguous.
ENUM(KeyAction,
     Tap,   ///< goes down and up with the key
     Flick, ///< like `Tap`, and the press also counts as a flick
     Slide) ///< all of these are one finger, which slides to the key pressed last

/// A finger's state in one frame. Positions are screen pixels from the lower left corner.
struct Touch {
    int id = 0; ///< the lowest free number when it went down; kept until it is up
    Vector2 position;
    Vector2 movement;   ///< since the previous frame
    float duration = 0; ///< seconds that the movement took; above 0
    TouchPhase phase = TouchPhase::Began;
    std::optional<KeyAction> key; ///< set for `KeyFingers`, which only reach lanes and a `KeyFingerHandler`

    bool IsUp() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

/// The fingers on the screen. Mouse and keys are fingers too.
///
/// Each finger has one phase per frame and none is skipped: a tap shorter than a frame begins in one and ends in the
/// next, and an equally short flick still moves in between.
class Touches {
  public:
    /// This frame's touches in the order they began, including those that end in this frame.
    static std::span<const Touch> All();

    // Any finger, anywhere.
    static bool IsDown();
    static bool WentDown(); ///< in this frame
    static bool WentUp();   ///< in this frame

    /// The first finger's current or last position; without fingers, the mouse's.
    static Vector2 PointerPosition();

    /// How far the wheel was turned in this frame: y is positive away from the player.
    static Vector2 Wheel();

    /// The screen's density. Defaults to a typical tablet's until the device reports one.
    static float DotsPerInch();

    /// Converts a position from 0 to 1 within the largest centred 16:9 area, where songs are played, to pixels.
    static Vector2 InMiddle(Vector2 fraction);

    // Input injection for the window, scripts and tests. A source is a touch-panel finger, the mouse or a key. Its
    // events take effect in the next frame.

    using Source = int64_t;
    static void Press(Source source, Vector2 position, std::optional<KeyAction> key = {});
    static void Move(Source source, Vector2 position);
    static void Release(Source source);
    /// Cancels all touches, for example when another window takes the input.
    static void CancelAll();
    static void MovePointer(Vector2 position);
    static void TurnWheel(Vector2 distance);
    static void SetDotsPerInch(float value);

    /// Only `Input` calls these.
    static void BeginFrame();
    static void Shutdown();
};

} // namespace engine
