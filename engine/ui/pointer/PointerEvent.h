#pragma once
#include "engine/core/GameObject.h"
#include "engine/ui/layout/Layout.h"

#include <optional>

namespace engine {

/// A pointer's state, as passed to event handlers.
struct PointerEvent {
    int id = 0;              ///< of its touch; the first finger is 0
    Vector2 position;        ///< in pixels of the screen
    Vector2 pressPosition;   ///< where it went down
    Vector2 movement;        ///< since the frame before
    Vector2 wheel;           ///< how far the wheel was turned; y is positive away from the player
    bool isDragging = false; ///< something is being dragged, so no click will follow
    Ptr<GameObject> dragged; ///< the dragged object

    /// Its position relative to an object's pivot.
    std::optional<Vector2> PositionIn(const Transform& object) const;
};

// A component receives pointer events by deriving from these handlers. Each kind of event bubbles up from the hit
// object to the first object with an active handler for it, and goes to all handlers there.

class PressHandler {
  public:
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(const PointerEvent&) {}
    /// Always follows `OnPointerDown`. It comes early, with `isDragging` set, when another object starts a drag.
    virtual void OnPointerUp(const PointerEvent&) {}
};

class HoverHandler {
  public:
    virtual ~HoverHandler() = default;
    virtual void OnPointerEnter(const PointerEvent&) {}
    /// The finger left the object, was lifted, or something came between them.
    virtual void OnPointerExit(const PointerEvent&) {}
};

class ClickHandler {
  public:
    virtual ~ClickHandler() = default;
    /// The finger went down and up on the object and was not dragged.
    virtual void OnPointerClick(const PointerEvent&) = 0;
};

class LongPressHandler {
  public:
    virtual ~LongPressHandler() = default;
    /// Called after a press of half a second. Return true to handle it and suppress the click; otherwise it bubbles up.
    virtual bool OnLongPressed(const PointerEvent&) = 0;
};

/// Of nested objects all are grabbed, and the nearest that follows the drag's direction is dragged.
class DragHandler {
  public:
    virtual ~DragHandler() = default;
    /// A finger went down that may be dragged. Returns true if it only stops a movement, so that nothing is pressed.
    virtual bool OnGrab(const PointerEvent&) { return false; }
    /// Whether a drag along this axis has an effect.
    virtual bool Follows(Axis) const { return true; }
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    /// Follows every `OnBeginDrag`.
    virtual void OnEndDrag(const PointerEvent&) {}
    /// Follows every `OnGrab`, whether the finger was dragged or not.
    virtual void OnLetGo(const PointerEvent&) {}
};

class DropHandler {
  public:
    virtual ~DropHandler() = default;
    /// A finger that drags something was lifted over the object.
    virtual void OnDrop(const PointerEvent&) = 0;
};

class WheelHandler {
  public:
    virtual ~WheelHandler() = default;
    virtual void OnWheel(const PointerEvent&) = 0;
};

/// Of all objects at most one is selected: the one that was pressed last.
class SelectionHandler {
  public:
    virtual ~SelectionHandler() = default;
    virtual void OnSelectionGained() {}
    virtual void OnSelectionLost() {}
};

} // namespace engine
