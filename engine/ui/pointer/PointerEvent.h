#pragma once
#include "engine/core/GameObject.h"

#include <optional>

namespace engine {

/// A finger and what it is about to do to an object.
struct PointerEvent {
    int id = 0;              ///< of its touch; the first finger is 0
    Vector2 position;        ///< in pixels of the screen
    Vector2 pressPosition;   ///< where it went down
    Vector2 movement;        ///< since the frame before
    Vector2 wheel;           ///< how far the wheel was turned; y is positive away from the player
    bool isDragging = false; ///< something follows the finger, and so it will not click
    Ptr<GameObject> dragged; ///< what follows it

    /// Its place relative to the pivot of an object.
    std::optional<Vector2> PlaceIn(const Transform& object) const;
};

// A component hears of fingers by deriving from these. Each kind of event goes to the nearest object, from the one
// under the finger upwards, that has an active component for it, and there to all of them.

class PressHandler {
  public:
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(const PointerEvent&) {}
    /// Follows every `OnPointerDown`, whatever happens to the object and to the finger. Comes early, with `isDragging`,
    /// when another object begins to follow the finger.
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
    /// The finger has rested on the object for half a second. Answers whether that is something to the object: then no
    /// click follows. Otherwise the next object above is asked.
    virtual bool OnLongPressed(const PointerEvent&) = 0;
};

class DragHandler {
  public:
    virtual ~DragHandler() = default;
    /// A finger went down that may be dragged.
    virtual void OnGrab(const PointerEvent&) {}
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
