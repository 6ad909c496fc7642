/*
 * Scrolls a content rectangle behind a viewport by touch, wheel, scrollbar or code, with inertia,
 * snapping and elastic or hard ends. The scroll position is not stored: GetRange derives it from
 * the transforms whenever it is needed, and MoveTo writes it back as a shift of the content. What
 * is kept for each axis is a Motion with the velocity, the snap target and the drag's start. Input
 * handlers change these, and UpdateAll advances the enabled views with Step before NotifyMoved
 * tells bars, mask and listeners what changed.
 */
#include "engine/ui/scroll/ScrollView.h"

#include "engine/core/Time.h"
#include "engine/ui/ActiveList.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/pointer/Pointers.h"

COMPONENT(engine::ScrollView)

namespace engine {
namespace {

constexpr float Slowing = 2;         // the velocity falls to 1/e in half a second
constexpr float Stiffness = 15;      // of the spring that pulls the content to its resting position, per second
constexpr float UnitsPerNotch = 100; // scroll distance per notch of the wheel
constexpr float RestingVelocity = 5; // slower movement is invisible
constexpr float FastVelocity = 300;  // nobody aims at a row that moves faster
constexpr std::array Axes = {Axis::Horizontal, Axis::Vertical};

ActiveList<ScrollView> views;

/// Resistance beyond the ends: the further the content is pulled, the less it follows, and never further than the
/// viewport's length.
float Stretch(float pull, float window) {
    // With a window of 500, a pull of 100 moves the content by about 49.5. Unstretch is the
    // inverse and turns 49.5 back into 100.
    return window > 0 ? std::copysign(window * (1 - 1 / (std::abs(pull) * 0.55f / window + 1)), pull) : 0;
}
float Unstretch(float stretched, float window) {
    // The share stays below 1, where the inverse would divide by zero.
    float share = window > 0 ? std::min(std::abs(stretched) / window, 0.99f) : 0;
    return std::copysign(window / 0.55f * (1 / (1 - share) - 1), stretched);
}

// When low is above high, the result is low; std::clamp is undefined for such limits.
float Clamped(float position, float low, float high) { return std::max(low, std::min(position, high)); }

} // namespace

RectTransform& ScrollView::Viewport() const { return _viewport ? *_viewport : gameObject().rect(); }

Rect ScrollView::ContentInWindow() const {
    // Step by step: the world's coordinates have no size while the screen's window opens from nothing.
    Matrix toWindow;
    // Each parent's matrix goes on the left, so a point passes through the content's own transform
    // first and the viewport's children last. The content must be set; the walk also ends at the
    // root when the viewport is not among its ancestors.
    for (const Transform* node = &*_content; node && node != &Viewport(); node = node->Parent())
        toWindow = Matrix::FromTransform(node->LocalPosition(), node->LocalRotation(), node->LocalScale()) * toWindow;
    const Rect content = _content->Rect();
    const Vector2 a = toWindow.Point(content.Min()).XY(), b = toWindow.Point(content.Max()).XY();
    // A negative scale swaps the corners, so they are sorted again.
    return Rect::FromCorners({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
}

float ScrollView::HiddenLength(Axis axis) const {
    return Scrolls(axis) ? std::max(0.f, Along(axis, ContentInWindow().Size() - Viewport().Rect().Size())) : 0;
}

// Positions count from the left or top edge and grow as the content is scrolled. Content of 1200
// in a window of 500 ranges from 0 to 700. Content of 300 with a horizontal pivot of 0.5 has both
// limits at -100, which centres it.
ScrollView::ScrollRange ScrollView::GetRange(Axis axis) const {
    const Rect window = Viewport().Rect(), content = ContentInWindow();
    const float hidden = Along(axis, content.Size() - window.Size());
    // Content smaller than the viewport is aligned by its pivot; a list stays at the top.
    const float resting = hidden * (axis == Axis::Horizontal ? _content->Pivot().x : 1 - _content->Pivot().y);
    return {axis == Axis::Horizontal ? window.x - content.x : content.Max().y - window.Max().y,
            hidden > 0 ? 0 : resting, hidden > 0 ? hidden : resting, Along(axis, window.Size())};
}

void ScrollView::MoveTo(Axis axis, float position) {
    const float distance = position - GetRange(axis).position;
    // Scrolling further moves the content left or up, hence the opposite signs.
    if (distance != 0)
        _content->SetAnchoredPosition(_content->AnchoredPosition() +
                                      (axis == Axis::Horizontal ? Vector2{-distance, 0} : Vector2{0, distance}));
}

Vector2 ScrollView::NormalizedPosition() const {
    // Without content, the answer is the start of the list: left and top.
    if (!_content)
        return {0, 1};
    auto share = [this](Axis axis) {
        const ScrollRange range = GetRange(axis);
        return range.high > range.low ? (range.position - range.low) / (range.high - range.low) : 0;
    };
    // The vertical share is turned round, because 1 means the top here while GetRange counts down
    // from it. Content that fits gives 0 and 1.
    return {share(Axis::Horizontal), 1 - share(Axis::Vertical)};
}

void ScrollView::SetNormalizedX(float value) {
    if (!_content)
        return;
    const ScrollRange range = GetRange(Axis::Horizontal);
    MoveTo(Axis::Horizontal, Lerp(range.low, range.high, value));
}

void ScrollView::SetNormalizedY(float value) {
    if (!_content)
        return;
    const ScrollRange range = GetRange(Axis::Vertical);
    // The limits are swapped to match NormalizedPosition, so 1 leads to the low end, the top.
    MoveTo(Axis::Vertical, Lerp(range.high, range.low, value));
}

// This also clears the drag's start, so a drag in progress is tied again at its next OnDrag.
void ScrollView::StopMovement() { _motions = {}; }

void ScrollView::Awake() {
    if (_horizontalBar)
        _horizontalBar->OnChanged().Subscribe([this](float value) { SetNormalizedX(value); }).AddTo(*this);
    if (_verticalBar)
        _verticalBar->OnChanged().Subscribe([this](float value) { SetNormalizedY(value); }).AddTo(*this);
}

void ScrollView::OnEnable() { views.Add(*this); }

void ScrollView::OnDisable() {
    views.Remove(*this);
    // The finger is given up here, because OnGrab refuses every new one while an old one is
    // recorded.
    _finger = -1;
    _isDragged = false;
    StopMovement();
}

// ---- touches

float ScrollView::PointerPosition(const PointerEvent& event, Axis axis) const {
    const Vector2 place = event.PositionIn(Viewport()).value_or(Vector2());
    return axis == Axis::Horizontal ? -place.x : place.y; // grows as the content is scrolled
}

bool ScrollView::OnGrab(const PointerEvent& event) {
    if (_finger >= 0)
        return false;
    _finger = event.id;
    // The velocities are read before StopMovement clears them.
    const bool isFast =
        std::ranges::any_of(_motions, [](const Motion& motion) { return std::abs(motion.velocity) > FastVelocity; });
    StopMovement();
    return isFast;
}

// Ties the content to the finger. Beyond an elastic end, the start is computed from the pull
// before Stretch, so that OnDrag arrives at the current position again and the content does not
// jump.
void ScrollView::Tie(Axis axis, const PointerEvent& event) {
    const ScrollRange range = GetRange(axis);
    const float end = Clamped(range.position, range.low, range.high);
    Motion& motion = _motions[size_t(axis)];
    // Step measures the drag velocity from here; an older position would look like a sudden jerk.
    motion.last = range.position;
    motion.dragStart = end + Unstretch(range.position - end, range.window) - PointerPosition(event, axis);
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (event.id != _finger)
        return;
    _isDragged = true;
    for (Axis axis : Axes)
        if (Scrolls(axis))
            Tie(axis, event);
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (event.id != _finger || !_isDragged)
        return;
    for (Axis axis : Axes) {
        if (!Scrolls(axis))
            continue;
        Motion& motion = _motions[size_t(axis)];
        if (!motion.dragStart)
            Tie(axis, event);
        const ScrollRange range = GetRange(axis);
        // The position is computed from the drag's start and not from the last frame, so clamping
        // and stretching do not accumulate, and the content follows again as soon as the finger
        // returns.
        float position = *motion.dragStart + PointerPosition(event, axis);
        if (_ends != ScrollEnds::None) {
            const float end = Clamped(position, range.low, range.high);
            position = end + (_ends == ScrollEnds::Elastic ? Stretch(position - end, range.window) : 0);
        }
        MoveTo(axis, position);
    }
}

void ScrollView::OnLetGo(const PointerEvent& event) {
    if (event.id != _finger)
        return;
    _finger = -1;
    _isDragged = false;
    for (Axis axis : Axes)
        if (Scrolls(axis)) {
            // The velocity is cleared before Aim, which would otherwise snap to a place further
            // along.
            if (!_hasInertia)
                _motions[size_t(axis)].velocity = 0;
            Aim(axis);
        }
}

void ScrollView::OnWheel(const PointerEvent& event) {
    Pointers::Select(nullptr); // ends an edit as a press does, because a list uses its rows again
    // An old velocity or snap target would carry the content away from where the wheel puts it.
    StopMovement();
    for (Axis axis : Axes) {
        if (!Scrolls(axis))
            continue;
        // A vertical wheel also scrolls a view that only scrolls sideways.
        const bool isSideways = axis == Axis::Horizontal;
        const float turn = isSideways ? (_isVertical ? event.wheel.x : event.wheel.x - event.wheel.y) : -event.wheel.y;
        const ScrollRange range = GetRange(axis);
        const float position = range.position + turn * UnitsPerNotch;
        MoveTo(axis, _ends == ScrollEnds::None ? position : Clamped(position, range.low, range.high));
        // The velocity is zero by now, so this snaps to the multiple nearest to the new position.
        Aim(axis);
    }
}

// ---- inertia and snapping

void ScrollView::Aim(Axis axis) {
    const float snap = Along(axis, _snap);
    if (snap <= 0)
        return;
    const ScrollRange range = GetRange(axis);
    Motion& motion = _motions[size_t(axis)];
    // Slowing exponentially, the content would still travel its velocity divided by Slowing. From
    // 130 at 400 units per second that is 200 more, and with a snap of 100 the resulting 330
    // becomes 300.
    const float target = std::round((range.position + motion.velocity / Slowing) / snap) * snap;
    // Clamping after rounding keeps the end reachable when it is no multiple: with a range up to
    // 250, a target of 300 becomes 250.
    motion.target = _ends == ScrollEnds::None ? target : Clamped(target, range.low, range.high);
}

// Advances one axis by a frame. The seconds must be above zero, because the drag velocity is
// divided by them. A drag is only measured here, a resting finger holds the content still, and
// otherwise a snap target goes before the ends, and the ends before inertia.
void ScrollView::Step(Axis axis, float seconds) {
    const ScrollRange range = GetRange(axis);
    Motion& motion = _motions[size_t(axis)];
    if (_isDragged) {
        const float velocity = (range.position - std::exchange(motion.last, range.position)) / seconds;
        // Smooths the velocity, because fingers tremble.
        motion.velocity = Lerp(velocity, motion.velocity, std::exp(-20 * seconds));
        return;
    }
    if (_finger >= 0)
        return;

    const float end = Clamped(range.position, range.low, range.high);
    const bool isBeyond = std::abs(range.position - end) > 0.01f; // tolerates rounding errors
    if (motion.target || (isBeyond && _ends == ScrollEnds::Elastic)) {
        // A critically damped spring, computed exactly for any frame length.
        const float rest = motion.target.value_or(end), pull = range.position - rest;
        const float kick = motion.velocity + Stiffness * pull, left = std::exp(-Stiffness * seconds);
        const float position = (pull + kick * seconds) * left;
        motion.velocity = (motion.velocity - Stiffness * kick * seconds) * left;
        const bool isThere = std::abs(position) < 0.5f && std::abs(motion.velocity) < RestingVelocity * 4;
        // Close and slow enough, the content lands exactly on its rest and the target is dropped,
        // which ends the spring. The rest was copied before, so clearing the motion does not lose
        // it.
        if (isThere)
            motion = {};
        MoveTo(axis, isThere ? rest : rest + position);
    } else if (isBeyond && _ends == ScrollEnds::Hard) {
        motion.velocity = 0;
        MoveTo(axis, end);
    } else if (motion.velocity != 0) {
        MoveTo(axis, range.position + motion.velocity * seconds);
        // The decay depends on the elapsed time, so the velocity falls equally fast at any frame
        // rate.
        motion.velocity *= std::exp(-Slowing * seconds);
        if (std::abs(motion.velocity) < RestingVelocity)
            motion.velocity = 0;
    }
}

void ScrollView::FadeEdges() const {
    const auto mask = Viewport().GetComponent<RectMask>();
    if (!mask)
        return;
    const Rect visible = mask->Area(), content = ContentInWindow();
    // The fade grows with what is hidden, so that it does not appear suddenly.
    const auto fade = [&](Axis axis, float hidden) {
        // A quarter of the visible length at most leaves half of it clear when both sides fade. A
        // negative hidden length, where the content ends inside the mask, gives no fade.
        return Scrolls(axis) ? Clamped(hidden, 0, std::min(RectMask::EdgeFade, Along(axis, visible.Size()) / 4)) : 0;
    };
    mask->SetSoftness({.left = fade(Axis::Horizontal, visible.x - content.x),
                       .bottom = fade(Axis::Vertical, visible.y - content.y),
                       .right = fade(Axis::Horizontal, content.Max().x - visible.Max().x),
                       .top = fade(Axis::Vertical, content.Max().y - visible.Max().y)});
}

bool ScrollView::NotifyMoved() {
    if (!_content)
        return false;
    // Both rectangles are compared, so a resized viewport or longer content counts as a move too.
    const std::pair seen(ContentInWindow(), Viewport().Rect());
    if (seen == _notified)
        return false;
    // This is stored before anyone is told, so that a listener that moves this view causes another
    // notification in the next round.
    _notified = seen;
    FadeEdges();
    const Vector2 position = NormalizedPosition();
    auto show = [&](const Ptr<Scrollbar>& bar, Axis axis, float value) {
        if (!bar)
            return;
        const ScrollRange range = GetRange(axis);
        // The handle shows the visible share: a window of 500 with a range of 700 gives 500 /
        // 1200, about 0.42. Content that fits fills the bar.
        bar->SetHandleSize(range.window > 0 ? range.window / (range.window + range.high - range.low) : 1);
        // A reported change would come back through the subscriptions in Awake and move the
        // content.
        bar->SetValueSilently(value);
    };
    show(_horizontalBar, Axis::Horizontal, position.x);
    show(_verticalBar, Axis::Vertical, position.y);
    _onMoved.Publish(position);
    return true;
}

void ScrollView::UpdateAll() {
    const float seconds = Time::RealDelta();
    // A frame without elapsed time skips the movement, but changes made by code are still reported
    // below.
    if (seconds > 0)
        views.ForEach([&](ScrollView& view) {
            for (Axis axis : Axes)
                if (view.Scrolls(axis))
                    view.Step(axis, seconds);
        });
    // A listener of one scroll view may move another.
    constexpr int Rounds = 4;
    // The rounds end as soon as no view has moved. The limit stops listeners that keep moving each
    // other's views; what is left differs from the last notified state and is reported in the next
    // call.
    bool hasMoved = true;
    for (int round = 0; hasMoved && round < Rounds; ++round) {
        hasMoved = false;
        views.ForEach([&](ScrollView& view) { hasMoved |= view.NotifyMoved(); });
    }
}

} // namespace engine
