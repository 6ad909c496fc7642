/*
 * Slides a panel between two positions computed from its template position, and fades its canvas
 * group and optional arrow parts along with it. `Open` and `Close` check where the last slide
 * leads and hand over to `Toggle`, which builds the slide. `_isOpen` follows `_endsOpen` only when
 * the slide completes.
 */
#include "client/ui/controls/SlidingWindow.h"

#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::SlidingWindow)

namespace Zav {

void SlidingWindow::Awake() {
    _startPosition = _windowRect->AnchoredPosition();
    _panel->SetAlpha(0);
    _panel->SetBlocksHits(false);
}

void SlidingWindow::Open() {
    if (!_endsOpen)
        Toggle();
}

void SlidingWindow::Close() {
    if (_endsOpen)
        Toggle();
}

void SlidingWindow::Toggle() {
    // Must come first: completing the running slide updates `_isOpen`, from which the next line
    // takes the new direction.
    _sequenceToggle.Complete();
    _endsOpen = !_isOpen;

    using enum SlidingDirection;
    const bool isVertical = _slideDirection == Upper || _slideDirection == Down;
    const float sign = _slideDirection == Left || _slideDirection == Upper ? -1 : 1;
    const auto axis = isVertical ? &Vector2::y : &Vector2::x;
    const float distance = sign * _windowRect->Size().*axis;
    Vector2 closed = _startPosition;
    // With `Left`, a width of 300 and a start at x = 0, a fixed panel moves from 0 to -300, a
    // stretched one from 300 to 0.
    if (_windowRect->AnchorMin().*axis != _windowRect->AnchorMax().*axis)
        closed.*axis -= distance;
    Vector2 end = closed;
    if (_endsOpen) {
        _windowRect->SetAnchoredPosition(closed); // the size may have changed since the last slide
        end.*axis += distance;
    }

    Sequence slide;
    slide.Append(
        Tween::Between<Vector2>(_windowRect->AnchoredPosition(), end, _durationSeconds, [this](Vector2 position) {
            _windowRect->SetAnchoredPosition(position);
            _onMoving.Publish(_windowRect);
        }));
    slide.Join(FadeTo(*_panel, _endsOpen ? 1 : 0, _durationSeconds));
    if (_openArrowImage)
        slide.Join(FadeTo(*_openArrowImage, _endsOpen ? 1 : 0, _durationSeconds));
    if (_openArrow) {
        Vector3 scale = _openArrow->LocalScale();
        (isVertical ? scale.y : scale.x) = _endsOpen ? -1 : 1;
        slide.Join(ScaleTo(*_openArrow, scale, _durationSeconds));
    }
    _sequenceToggle = slide.SetEase(Ease::Linear).TieTo(*this).OnComplete([this] {
        _isOpen = _endsOpen;
        // An opening panel blocks hits only once it is fully open, a closing one until it is gone.
        _panel->SetBlocksHits(_isOpen);
        OnCompleteTween();
    });
}

} // namespace Zav
