#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Zav {

/// Converts a drag on its area to directions, and a simple tap to a push.
class SwipeDetector : public Component, public PressHandler, public DragHandler {
  public:
    NESTED_ENUM(Direction, Left, Right, Up, Down)

    /// Publishes each new direction during a drag. A diagonal drag counts as vertical.
    const Stream<Direction>& OnSwipe() const { return _onSwipe; }
    /// Publishes the first direction of each press.
    const Stream<Direction>& OnSwipeOnce() const { return _onSwipeOnce; }
    const Stream<Unit>& OnPush() const { return _onPush; }

    void OnPointerDown(const PointerEvent&) override { _lastDirection.reset(); }
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    FIELDS(_threshold)

  private:
    float _threshold = 1; ///< inches from the press point
    Subject<Direction> _onSwipe, _onSwipeOnce;
    Subject<> _onPush;
    std::optional<Direction> _lastDirection;
};

} // namespace Zav
