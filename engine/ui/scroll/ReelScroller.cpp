/*
 * Turns drags, scrollbar changes and calls from code into one position, counted in items, and
 * hands it on through the moved callback. All of them end in MoveTo, directly or through the tween
 * that Animate starts. One finger at a time owns the reel: OnGrab takes it and stops the tween,
 * OnDrag measures the velocity, and OnLetGo passes that to ComeToRest, which picks the target. A
 * looping reel's position is not wrapped here and may run past the count or below zero.
 */
#include "engine/ui/scroll/ReelScroller.h"

#include "engine/core/Time.h"
#include "engine/ui/scroll/Reel.h"

COMPONENT(engine::ReelScroller)

namespace engine {

void ReelScroller::Awake() {
    if (!_bar)
        return;
    _bar->OnChanged()
        .Subscribe([this](float value) {
            _scroll.Stop();
            // The bar's value is a share of the way to the last item: with 11 items, 0.5 is
            // position 5.
            MoveTo(value * Last());
        })
        .AddTo(*this);
    _bar->OnRelease().Subscribe([this] { ComeToRest(0); }).AddTo(*this);
}

bool ReelScroller::Loops() const {
    auto reel = GetComponentInChildren<ReelBase>(true);
    return reel && reel->Loops();
}

void ReelScroller::MoveTo(float position) {
    _position = position;
    // The bar is updated silently, because a reported change would come back through the
    // subscription in Awake and stop the running scroll.
    if (_bar)
        _bar->SetValueSilently(Last() > 0 ? position / Last() : 0);
    if (_moved)
        _moved(position);
}

void ReelScroller::ScrollTo(float position, float duration, Ease ease, std::function<void()> completed) {
    float way = position - _position;
    // The remainder lies within half a turn either way. From item 9 to item 1 of 10, the way of -8
    // becomes 2, and the reel moves on to position 11.
    if (Loops() && _count > 0)
        way = std::remainder(way, float(_count));
    Animate(_position + way, duration, ease, std::move(completed));
}

void ReelScroller::Animate(float position, float duration, Ease ease, std::function<void()> completed) {
    _scroll.Stop();
    // A finger that is still dragging gets a new start at its next OnDrag, so it continues from
    // wherever this scroll has brought the reel.
    _dragStart.reset();
    auto end = [this, completed = std::move(completed)] {
        if (!Loops() && _count > 0 && _position > Last()) // the list got shorter meanwhile
            ComeToRest(0);
        if (completed)
            completed();
        if (_scrollEnded)
            _scrollEnded();
    };
    if (duration <= 0) {
        MoveTo(position);
        return end();
    }
    _scroll = Tween::Between<float>(_position, position, duration, [this](float value) { MoveTo(value); })
                  .SetEase(ease)
                  .SetRealTime()
                  .OnComplete(end)
                  .TieTo(*this);
}

void ReelScroller::JumpTo(int index) {
    // The check comes first, so a wrong index leaves a running scroll and the drag untouched.
    if (index < 0 || index >= _count)
        throw Error("the reel has no item " + std::to_string(index) + " among " + std::to_string(_count));
    _scroll.Stop();
    _dragStart.reset();
    MoveTo(float(index));
}

float ReelScroller::PointerPosition(const PointerEvent& event) const {
    const Vector2 place = event.PositionIn(transform()).value_or(Vector2());
    // The sign makes the position grow when the finger moves left or up. The minimum of 1 prevents
    // a division by zero.
    return (_axis == Axis::Horizontal ? -place.x : place.y) / std::max(_itemLength, 1.f);
}

bool ReelScroller::OnGrab(const PointerEvent& event) {
    if (_finger < 0) {
        _finger = event.id;
        _velocity = 0;
        _scroll.Stop();
    }
    return false; // a tap on a cell selects it, also while the reel turns
}

void ReelScroller::OnBeginDrag(const PointerEvent& event) {
    if (event.id == _finger)
        _dragStart = _position - PointerPosition(event);
}

void ReelScroller::OnDrag(const PointerEvent& event) {
    if (event.id != _finger)
        return;
    if (!_dragStart)
        _dragStart = _position - PointerPosition(event);
    float position = *_dragStart + PointerPosition(event);
    if (!Loops()) { // beyond the ends, the reel follows the finger at half speed
        const float end = std::clamp(position, 0.f, Last());
        // With the last item at 4, a finger at 5 shows the reel at 4.5.
        position = end + (position - end) / 2;
    }
    const float velocity = (position - _position) / std::max(Time::RealDelta(), 0.001f);
    // Averaging with the previous value keeps one uneven frame from deciding the fling.
    _velocity = Lerp(_velocity, velocity, 0.5f);
    _dragTime = Time::RealNow();
    MoveTo(position);
}

void ReelScroller::OnLetGo(const PointerEvent& event) {
    if (event.id != _finger)
        return;
    _finger = -1;
    // OnGrab stopped the earlier scroll, so one that plays now began during this touch and must
    // not be replaced.
    if (_scroll.IsPlaying()) // a tap has already started a scroll
        return;
    constexpr double Resting = 0.05; // a finger that stopped before it was lifted does not fling
    ComeToRest(Time::RealNow() - _dragTime > Resting ? 0 : _velocity);
}

void ReelScroller::ComeToRest(float velocity) {
    constexpr float Seconds = 0.25f; // the approximate duration of inertia
    float target = _position + velocity * Seconds;
    if (_snaps)
        target = std::round(target);
    if (!Loops())
        target = std::clamp(target, 0.f, Last());
    const float way = std::abs(target - _position);
    // Already there: no animation starts, so the scroll-ended callback is not called from here.
    if (way == 0)
        return;
    // This easing starts at three times its mean velocity. The duration is chosen so that it continues at the finger's
    // velocity.
    const float duration = velocity != 0 ? std::clamp(3 * way / std::abs(velocity), 0.2f, 0.8f) : 0.3f;
    Animate(target, duration, Ease::OutCubic, nullptr);
}

} // namespace engine
