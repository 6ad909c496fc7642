/*
 * Separates the target zoom from the visible scale. Wheel, pinch and `ZoomTo` change only
 * `_currentZoom`, and `Update` moves the scale of the content towards it and then closes any gap
 * at the screen edges. Gestures also place the pivot under the pointer or between the fingers, so
 * that the image grows around that point. `ResetZoom` sets target and scale together and
 * determines the minimum that `ClampZoom` uses.
 */
#include "client/ui/controls/ZoomDetector.h"

#include "client/app/ScreenUtility.h"
#include "engine/core/Time.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/pointer/DragTrigger.h"

COMPONENT(Zav::ZoomDetector)

namespace Zav {
namespace {

constexpr float ZoomPerWheelStep = 0.3f, ZoomPerInch = 0.3f;
constexpr float SmallestPinchInches = 0.05f; ///< per frame

/// False where something else lies over the object, such as a popup.
bool IsHit(const Transform& object, Vector2 screenPoint) {
    // Only the front hit counts, and it may be the object itself or a descendant.
    const auto& hits = Canvas::HitsAt(screenPoint);
    return !hits.empty() && hits.front()->transform().IsChildOf(object);
}

} // namespace

void ZoomDetector::Start() {
    if (_scrollRect)
        _scrollRect->gameObject()
            .AddComponent<DragTrigger>()
            .Moves()
            .Subscribe([this] { CancelZoomTo(); })
            .AddTo(*this);
    if (!_rootRect) // otherwise the owner has already reset it, and may have moved the content since
        ResetZoom();
}

void ZoomDetector::ResetZoom() {
    CancelZoomTo();
    if (!_rootRect)
        _rootRect = Canvas::Of(transform())->Root().gameObject().rect();
    const Vector2 root = _rootRect->Size(), content = _zoomContent->Size();
    // The larger ratio covers both axes: a root of 1920x1080 and content of 2400x1200 give 0.8 and
    // 0.9, so 0.9 is used. The lower bound of 1 avoids division by zero.
    _currentZoom = _minZoom = std::max(root.x / std::max(content.x, 1.f), root.y / std::max(content.y, 1.f));
    _zoomContent->SetPivot({0, 0});
    _zoomContent->SetLocalScale({_currentZoom, _currentZoom, _currentZoom});
    KeepScreenCovered();
}

void ZoomDetector::ZoomTo(float zoomRate, float durationSeconds, float delaySeconds) {
    CancelZoomTo();
    // Only the target jumps; the visible scale still follows in `Update`.
    if (durationSeconds < 0) {
        _currentZoom = ClampZoom(zoomRate);
        return;
    }
    _zoomTween = Tween::Between<float>(_currentZoom, ClampZoom(zoomRate), durationSeconds,
                                       [this](float zoom) { _currentZoom = zoom; })
                     .SetDelay(delaySeconds)
                     .SetEase(Ease::OutQuad)
                     .TieTo(*this);
}

void ZoomDetector::BeginGesture() {
    CancelZoomTo();
    _onStartZoom.Publish();
}

void ZoomDetector::OnWheel(const PointerEvent& event) {
    if (!_isEnabled)
        return;
    BeginGesture();
    if (event.wheel.y == 0)
        return;
    _currentZoom = ClampZoom(_currentZoom + event.wheel.y * ZoomPerWheelStep);
    MovePivotTo(event.position);
}

void ZoomDetector::Update() {
    UpdatePinch();
    const float scale = _zoomContent->LocalScale().x;
    if (std::abs(scale - _currentZoom) <= 0.001f)
        return;
    // At speed 2 and a frame of 0.05 s, a tenth of the gap is closed: from 1 towards 1.5 gives
    // 1.05. The clamp stops a long frame from overshooting.
    const float next = Lerp(scale, _currentZoom, Clamp01(_zoomLerpSpeed * Time::Delta()));
    _zoomContent->SetLocalScale({next, next, next});
    KeepScreenCovered();
}

void ZoomDetector::UpdatePinch() {
    const auto touches = Touches::All();
    // Tested before `_isEnabled`, so that a pinch interrupted by disabling still gives scrolling
    // back when a finger lifts.
    if (touches.size() < 2)
        return SetPinching(false);
    if (!_isEnabled)
        return;
    const Touch &first = touches[0], &second = touches[1];
    if (!_isPinching) {
        // Both fingers must start on the object, but may leave it during the pinch.
        if (!IsHit(transform(), first.position) || !IsHit(transform(), second.position))
            return;
        BeginGesture();
        SetPinching(true);
        MovePivotTo((first.position + second.position) / 2);
    }
    // Subtracting each finger's movement gives the gap of the previous frame. If it grows from 270
    // to 300 pixels at 300 DPI, that is 0.1 inches, or 0.03 zoom.
    const Vector2 gap = first.position - second.position, previousGap = gap - first.movement + second.movement;
    const float inches = (gap.Length() - previousGap.Length()) / ScreenUtility::DPI();
    if (std::abs(inches) >= SmallestPinchInches)
        _currentZoom = ClampZoom(_currentZoom + inches * ZoomPerInch);
}

void ZoomDetector::SetPinching(bool isPinching) {
    // Runs in every frame with fewer than two touches, so the scroll view is written only when the
    // state changes.
    if (std::exchange(_isPinching, isPinching) == isPinching || !_scrollRect)
        return;
    _scrollRect->SetHorizontal(!isPinching);
    _scrollRect->SetVertical(!isPinching);
}

void ZoomDetector::MovePivotTo(Vector2 screenPoint) {
    const auto local = Canvas::ToLocal(screenPoint, *_zoomContent);
    const Vector2 size = _zoomContent->Size();
    if (!local || size.x <= 0 || size.y <= 0)
        return;
    _zoomContent->SetPivot(_zoomContent->Pivot() + Vector2(local->x / size.x, local->y / size.y));
    // Offsets the shift caused by the new pivot. With a width of 1000, a scale of 1.5 and a local
    // x of 100, the pivot moves by 0.1 and the position by 150.
    _zoomContent->SetAnchoredPosition(_zoomContent->AnchoredPosition() + *local * _zoomContent->LocalScale().x);
}

void ZoomDetector::KeepScreenCovered() {
    const Rect area = _zoomContent->Rect();
    const Vector2 low = Canvas::ToScreen(*_zoomContent, area.Min()), high = Canvas::ToScreen(*_zoomContent, area.Max());
    Vector2 pixels;
    // On a screen 1920 wide, an image from 50 to 2210 moves by -50, one from -400 to 1900 by +20.
    for (const auto axis : {&Vector2::x, &Vector2::y})
        pixels.*axis = std::max(0.f, Screen::Size().*axis - high.*axis) - std::max(0.f, low.*axis);
    const Transform& parent = *_zoomContent->Parent();
    // The anchored position is in units of the parent, so the pixel offset is converted as the
    // difference of two points.
    const auto from = Canvas::ToLocal(low, parent), to = Canvas::ToLocal(low + pixels, parent);
    if (from && to)
        _zoomContent->SetAnchoredPosition(_zoomContent->AnchoredPosition() + *to - *from);
}

} // namespace Zav
