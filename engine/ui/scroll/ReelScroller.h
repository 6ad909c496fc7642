#pragma once
#include "engine/core/Tween.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "engine/ui/scroll/Scrollbar.h"

namespace engine {

/// Moves a reel: under the finger, on by itself afterwards until an item stands in its place, or as the game asks.
/// Positions are counted in items. It stands on the object of its reel or above, so that it hears of fingers on the
/// cells. Switched off, it leaves fingers alone and still does what the game asks.
class ReelScroller final : public Component, public DragHandler {
  public:
    float Position() const { return _position; }

    int Count() const { return _count; }
    void SetCount(int value) { _count = value; }

    /// The axis along which fingers move it, and how far they do so for one item.
    void SetTrack(Axis axis, float itemLength) { _axis = axis, _itemLength = itemLength; }
    /// Off, it comes to rest between items too.
    void SetSnaps(bool value) { _snaps = value; }

    Ptr<Scrollbar> Bar() const { return _bar; }

    /// Each takes the place of the one before: called with every new position, and when an animated scroll has reached
    /// its end.
    void SetOnMoved(std::function<void(float)> callback) { _moved = std::move(callback); }
    void SetOnScrollEnded(std::function<void()> callback) { _scrollEnded = std::move(callback); }

    /// With a duration of 0 it is there, and all cells are filled, when the call returns. A reel that loops takes the
    /// shorter way.
    void ScrollTo(float position, float duration, Ease ease = Ease::OutCubic,
                  std::function<void()> completed = nullptr);
    /// Raises an error when there is no such item.
    void JumpTo(int index);

    void Awake() override;
    void OnGrab(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnLetGo(const PointerEvent& event) override;

    FIELDS(_axis, _itemLength, _snaps, optional(_bar))

  private:
    bool Loops() const;
    float Last() const { return float(std::max(0, _count - 1)); }
    float PlaceOf(const PointerEvent& event) const;
    void MoveTo(float position);
    void Animate(float position, float duration, Ease ease, std::function<void()> completed);
    /// Goes on to the item that it would reach by itself with that velocity, in items a second.
    void ComeToRest(float velocity);

    Axis _axis = Axis::Horizontal;
    float _itemLength = 600;
    bool _snaps = true;
    Ptr<Scrollbar> _bar;

    float _position = 0;
    int _count = 0;
    std::function<void(float)> _moved;
    std::function<void()> _scrollEnded;
    Tween _scroll;

    int _finger = -1;                ///< the one that holds it
    std::optional<float> _dragStart; ///< found anew when the game moved it meanwhile
    float _velocity = 0;
    double _dragTime = 0; ///< when it moved last
};

} // namespace engine
