#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "engine/ui/scroll/Scrollbar.h"

namespace engine {

/// The behaviour at the ends of a scroll range.
ENUM(ScrollEnds,
     None,    ///< unrestricted
     Elastic, ///< it can be pulled beyond them and comes back
     Hard)    ///< it stops there

/// Scrolls a large content inside a viewport. If the viewport has a `RectMask`, it fades out at each edge behind which
/// the content goes on.
class ScrollView : public Component, public DragHandler, public WheelHandler {
  public:
    Ptr<RectTransform> Content() const { return _content; }
    void SetContent(Ptr<RectTransform> value) { _content = value; }
    /// The viewport; by default its own rectangle.
    RectTransform& Viewport() const;

    void SetHorizontal(bool value) { Switch(Axis::Horizontal, _isHorizontal, value); }
    void SetVertical(bool value) { Switch(Axis::Vertical, _isVertical, value); }
    void SetEnds(ScrollEnds value) { _ends = value; }
    /// Without it the content stops with the finger.
    void SetInertia(bool value) { _hasInertia = value; }
    /// Snaps to multiples of these lengths from the left and top; 0 disables snapping.
    void SetSnap(Vector2 value) { _snap = value; }

    /// The scroll position: x from 0 (left) to 1 (right), y from 0 (bottom) to 1 (top).
    Vector2 NormalizedPosition() const;
    void SetNormalizedX(float value);
    void SetNormalizedY(float value);

    void StopMovement();
    /// How much longer the content is than the viewport, along an axis that scrolls.
    float HiddenLength(Axis axis) const;

    /// Fires with the normalized position whenever the content moves or resizes for any reason, before the frame is
    /// drawn.
    const Event<Vector2>& OnMoved() const { return _onMoved; }

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    /// A touch of a fast list stops it.
    bool OnGrab(const PointerEvent& event) override;
    bool Follows(Axis axis) const override { return HiddenLength(axis) > 0; }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnLetGo(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

    /// Applies inertia to all scroll views and fires their events. Only the frame loop calls it.
    static void UpdateAll();

    FIELDS(optional(_content), optional(_viewport), _isHorizontal, _isVertical, _ends, _hasInertia, _snap,
           optional(_horizontalBar), optional(_verticalBar))

  private:
    /// The scroll offset along an axis, from the left or top. It rests between `low` and `high`, which are equal when
    /// everything fits.
    struct ScrollRange {
        float position, low, high;
        float window; ///< the viewport's length
    };
    /// How it moves along an axis.
    struct Motion {
        float velocity = 0, last = 0;
        std::optional<float> dragStart; ///< recomputed when code moved the content during a drag
        std::optional<float> target;    ///< where it is about to come to rest
    };

    bool Scrolls(Axis axis) const { return _content && (axis == Axis::Horizontal ? _isHorizontal : _isVertical); }
    ScrollRange GetRange(Axis axis) const;
    Rect ContentInWindow() const;
    void MoveTo(Axis axis, float position);
    void Switch(Axis axis, bool& scrolls, bool value) {
        scrolls = value;
        _motions[size_t(axis)] = {};
    }
    float PointerPosition(const PointerEvent& event, Axis axis) const;
    /// Anchors the content to the finger's position.
    void Tie(Axis axis, const PointerEvent& event);
    /// Chooses the snap position nearest to where inertia would stop.
    void Aim(Axis axis);
    void Step(Axis axis, float seconds);
    void FadeEdges() const;
    bool NotifyMoved();

    Ptr<RectTransform> _content, _viewport;
    bool _isHorizontal = true, _isVertical = true, _hasInertia = true;
    ScrollEnds _ends = ScrollEnds::Elastic;
    Vector2 _snap;
    Ptr<Scrollbar> _horizontalBar, _verticalBar;

    int _finger = -1; ///< the finger that drags it
    bool _isDragged = false;
    std::array<Motion, 2> _motions;
    std::pair<Rect, Rect> _notified; ///< content and viewport, as last reported

    Event<Vector2> _onMoved{*this};
};

} // namespace engine
