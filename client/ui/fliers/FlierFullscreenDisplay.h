#pragma once
#include "client/Namespace.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "shared/masters/FlierMasters.h"

namespace Zav {

/// Shows one flier over the whole screen. One finger pans, two zoom, and a short tap or the back key closes it.
class FlierFullscreenDisplay : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/fliers/FlierFullscreenDisplay";
    static constexpr float LongTouchBorder = 0.15f, FadeTime = 0.3f; ///< seconds
    static constexpr float MinScale = 1, MaxScale = 2;
    static constexpr float LandscapeRatio = 16.f / 9, PortraitRatio = 4.f / 3;

    /// A copy that is turned counter-clockwise, and large enough to hold all of the source.
    static std::shared_ptr<Texture> RotateTexture(const Texture& source, float angleDegrees);

    /// Completes when it has faded in. A portrait flier is turned to fill the screen.
    Task<> ShowAsync(FlierMaster::Row master);
    Task<> HideAsync();
    /// Limits a position of the picture so that its edge goes no further than the window's.
    Vector2 ClampToWindow(Vector2 rawPosition) const;

    void Update() override;

    FIELDS(own(_parentRect), _rectTransform, _image, own(_canvasGroup), _aspectRatioFitter)

  private:
    Task<> FadeAsync(float alpha);
    void TouchBack();
    void DragAndMove();
    void PinchScaleFlier();

    Ptr<RectTransform> _parentRect;
    Ptr<RectTransform> _rectTransform; ///< is moved and scaled; the image fits into it
    Ptr<RawImage> _image;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<AspectRatioFitter> _aspectRatioFitter;

    bool _isOpen = false; ///< from the request until it has faded out
    bool _fading = false, _isDragging = false;
    std::optional<double> _startTouchTime; ///< empty unless the first finger went down on the open viewer
    Vector2 _dragStartPos, _touchStartPos;
    float _zoomStartDistance = 0, _zoomStartScale = 1;
    Disposable _backKey;
};

} // namespace Zav
