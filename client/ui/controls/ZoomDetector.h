#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/scroll/ScrollView.h"

namespace Zav {

/// Zooms a large image by pinch, mouse wheel or function call. The image always covers the screen, and its scale moves
/// smoothly to the target zoom. Add it to the object of the scroll view that pans the image.
class ZoomDetector : public Component, public WheelHandler {
  public:
    /// Jumps to the minimum zoom.
    void ResetZoom();
    /// A negative duration applies the zoom at once. Any gesture cancels a running change.
    void ZoomTo(float zoomRate, float durationSeconds = -1, float delaySeconds = 0);
    void CancelZoomTo() { _zoomTween.Stop(); }
    /// Enables or disables pinch and wheel. Unlike with `Component::SetEnabled`, `ZoomTo` still works.
    void SetEnabled(bool isEnabled) { _isEnabled = isEnabled; }
    /// Fires at the start of a pinch, and on each turn of the wheel.
    const Stream<Unit>& OnStartZoom() const { return _onStartZoom; }

    /// Moves the image so that no edge of it is visible. Call it after moving the image by code.
    void KeepScreenCovered();

    void Start() override;
    void Update() override;
    void OnWheel(const PointerEvent& event) override;

    FIELDS(_zoomContent, optional(_scrollRect), _maxZoom, _zoomLerpSpeed, optional(_rootRect))

  private:
    /// The minimum, at which the image covers the screen, takes precedence over the maximum.
    float ClampZoom(float zoom) const { return std::max(_minZoom, std::min(zoom, _maxZoom)); }
    void BeginGesture();
    void UpdatePinch();
    void SetPinching(bool isPinching);
    /// Moves the centre of scaling without moving the image.
    void MovePivotTo(Vector2 screenPoint);

    Ptr<RectTransform> _zoomContent;
    Ptr<ScrollView> _scrollRect;
    Ptr<RectTransform> _rootRect; ///< null for the canvas
    float _minZoom = 0.5f, _maxZoom = 1.5f;
    float _zoomLerpSpeed = 2; ///< per second
    float _currentZoom = 1;
    bool _isPinching = false, _isEnabled = true;
    Tween _zoomTween;
    Subject<> _onStartZoom;
};

} // namespace Zav
