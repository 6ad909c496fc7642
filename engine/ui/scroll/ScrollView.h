#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "engine/ui/scroll/Scrollbar.h"

namespace engine {

/// What happens at the ends of something that is scrolled.
ENUM(ScrollEnds,
     None,    ///< it goes on and on
     Elastic, ///< it can be pulled beyond them and comes back
     Hard)    ///< it stops there

/// Moves a large content behind a window.
class ScrollView : public Component, public DragHandler, public WheelHandler {
  public:
    Ptr<RectTransform> Content() const { return _content; }
    void SetContent(Ptr<RectTransform> value) { _content = value; }
    /// The window: its own rectangle when nothing else was chosen.
    RectTransform& Viewport() const;

    bool IsHorizontal() const { return _isHorizontal; }
    void SetHorizontal(bool value) { Switch(Axis::Horizontal, _isHorizontal, value); }
    bool IsVertical() const { return _isVertical; }
    void SetVertical(bool value) { Switch(Axis::Vertical, _isVertical, value); }
    void SetEnds(ScrollEnds value) { _ends = value; }
    /// Without it the content stops with the finger.
    bool HasInertia() const { return _hasInertia; }
    void SetInertia(bool value) { _hasInertia = value; }
    /// Makes it come to rest at multiples of these lengths from the left and the top; 0 for anywhere.
    void SetSnap(Vector2 value) { _snap = value; }

    /// Where it stands: x from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the top.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 value) { SetNormalizedX(value.x), SetNormalizedY(value.y); }
    void SetNormalizedX(float value);
    void SetNormalizedY(float value);

    void StopMovement();

    /// The normalised position, whenever the content has moved or changed its size, whoever did it. It comes before the
    /// frame is drawn.
    const Event<Vector2>& OnMoved() const { return _onMoved; }

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnGrab(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnLetGo(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

    /// Lets all move on by themselves, and tells what has moved. Only the frame loop calls it.
    static void UpdateAll();

    FIELDS(optional(_content), optional(_viewport), _isHorizontal, _isVertical, _ends, _hasInertia, _snap,
           optional(_horizontalBar), optional(_verticalBar))

  private:
    /// How far the content is scrolled along an axis, from the left or the top. It comes to rest between `low` and
    /// `high`; they are one where everything fits.
    struct Way {
        float position, low, high;
        float window; ///< its length
    };
    /// How it moves along an axis.
    struct Motion {
        float velocity = 0, last = 0;
        std::optional<float> dragStart; ///< found anew when somebody else moved the content meanwhile
        std::optional<float> target;    ///< where it is about to come to rest
    };

    bool Scrolls(Axis axis) const { return _content && (axis == Axis::Horizontal ? _isHorizontal : _isVertical); }
    Way GetWay(Axis axis) const;
    Rect ContentInWindow() const;
    void MoveTo(Axis axis, float position);
    void Switch(Axis axis, bool& scrolls, bool value) {
        scrolls = value;
        _motions[size_t(axis)] = {};
    }
    float PlaceOf(const PointerEvent& event, Axis axis) const;
    /// Ties the content to the place of the finger.
    void Tie(Axis axis, const PointerEvent& event);
    /// Chooses the place to rest that it would come nearest to by itself.
    void Aim(Axis axis);
    void Step(Axis axis, float seconds);
    bool TellMoved();

    Ptr<RectTransform> _content, _viewport;
    bool _isHorizontal = true, _isVertical = true, _hasInertia = true;
    ScrollEnds _ends = ScrollEnds::Elastic;
    Vector2 _snap;
    Ptr<Scrollbar> _horizontalBar, _verticalBar;

    int _finger = -1; ///< the one that holds it
    bool _isDragged = false;
    std::array<Motion, 2> _motions;
    std::pair<Rect, Rect> _told; ///< content and window, as the listeners know them

    Event<Vector2> _onMoved{*this};
};

} // namespace engine
