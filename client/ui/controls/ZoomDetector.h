#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/scroll/ScrollView.h"

namespace Zav {

/// Zooms a large picture by pinch, wheel or code. The picture always covers the screen, and its scale eases towards
/// the target zoom. It belongs on the object of the scroll view that pans the picture.
class ZoomDetector : public Component, public WheelHandler {
  public:
    /// Jumps to the smallest zoom.
    void ResetZoom();
    /// A negative duration sets the target at once. Any gesture cancels a running change.
    void ZoomTo(float zoomRate, float durationSeconds = -1, float delaySeconds = 0);
    void CancelZoomTo() { _zoomTween.Stop(); }
    /// Accepts or ignores pinch and wheel. Unlike `Component::SetEnabled`, zooming by code goes on.
    void SetEnabled(bool isEnabled) { _isEnabled = isEnabled; }
    /// The start of a pinch, and each turn of the wheel.
    const Stream<Unit>& OnStartZoom() const { return _onStartZoom; }

    /// Shifts the picture so that no edge of it shows. Call it after moving the picture by code.
    void KeepScreenCovered();

    void Start() override;
    void Update() override;
    void OnWheel(const PointerEvent& event) override;

    FIELDS(_zoomContent, optional(_scrollRect), _maxZoom, _zoomLerpSpeed, optional(_rootRect))

  private:
    /// Covering the screen wins over the maximum.
    float ClampZoom(float zoom) const { return std::max(_minZoom, std::min(zoom, _maxZoom)); }
    void BeginGesture();
    void UpdatePinch();
    void SetPinching(bool isPinching);
    /// Moves the centre of scaling without moving the picture.
    void MovePivotTo(Vector2 screenPoint);

    Ptr<RectTransform> _zoomContent;
    Ptr<ScrollView> _scrollRect;
    Ptr<RectTransform> _rootRect; ///< defaults to the canvas
    float _minZoom = 0.5f, _maxZoom = 1.5f;
    float _zoomLerpSpeed = 2; ///< per second
    float _currentZoom = 1;
    bool _isPinching = false, _isEnabled = true;
    Tween _zoomTween;
    Subject<> _onStartZoom;
};

} // namespace Zav
