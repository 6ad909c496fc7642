#pragma once
#include "engine/core/Tween.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "engine/ui/scroll/Scrollbar.h"

namespace engine {

/// Scrolls a reel by dragging, by inertia until it snaps to an item, or from code. Positions are in items. Put it on
/// the reel's object or an ancestor, so that it receives the cells' drags. While disabled it ignores touches but still
/// obeys code.
class ReelScroller final : public Component, public DragHandler {
  public:
    float Position() const { return _position; }

    void SetCount(int value) { _count = value; }

    /// The drag axis, and the drag distance per item.
    void SetTrack(Axis axis, float itemLength) { _axis = axis, _itemLength = itemLength; }

    Ptr<Scrollbar> Bar() const { return _bar; }

    /// Each replaces the previous callback. They are called for every new position, and when an animated scroll ends.
    void SetOnMoved(std::function<void(float)> callback) { _moved = std::move(callback); }
    void SetOnScrollEnded(std::function<void()> callback) { _scrollEnded = std::move(callback); }

    /// With a duration of 0, the reel has arrived and all cells are filled on return. A looping reel takes the shorter
    /// way.
    void ScrollTo(float position, float duration, Ease ease = Ease::OutCubic,
                  std::function<void()> completed = nullptr);
    /// Throws when there is no such item.
    void JumpTo(int index);

    void Awake() override;
    bool OnGrab(const PointerEvent& event) override;
    bool Follows(Axis axis) const override { return axis == _axis; }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnLetGo(const PointerEvent& event) override;

    FIELDS(_axis, _itemLength, _snaps, optional(_bar))

  private:
    bool Loops() const;
    float Last() const { return float(std::max(0, _count - 1)); }
    float PointerPosition(const PointerEvent& event) const;
    void MoveTo(float position);
    void Animate(float position, float duration, Ease ease, std::function<void()> completed);
    /// Snaps to the item that inertia would reach at that velocity, in items per second.
    void ComeToRest(float velocity);

    Axis _axis = Axis::Horizontal;
    float _itemLength = 600;
    bool _snaps = true; ///< otherwise it can stop between items
    Ptr<Scrollbar> _bar;

    float _position = 0;
    int _count = 0;
    std::function<void(float)> _moved;
    std::function<void()> _scrollEnded;
    Tween _scroll;

    int _finger = -1;                ///< the finger that drags it
    std::optional<float> _dragStart; ///< recomputed when code moved the reel during a drag
    float _velocity = 0;
    double _dragTime = 0; ///< when it moved last
};

} // namespace engine
