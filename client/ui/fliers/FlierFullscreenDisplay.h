#pragma once
#include "client/Namespace.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "shared/masters/FlierMasters.h"

namespace Zav {

/// Shows a flier in full screen. One finger pans, two fingers zoom, and a short tap or the back key closes it.
class FlierFullscreenDisplay : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/fliers/FlierFullscreenDisplay";
    static constexpr float LongTouchBorder = 0.15f, FadeTime = 0.3f; ///< seconds
    static constexpr float MinScale = 1, MaxScale = 2;
    static constexpr float LandscapeRatio = 16.f / 9, PortraitRatio = 4.f / 3;

    /// Returns a copy that is rotated counter-clockwise, and large enough to contain the whole source.
    static Task<std::shared_ptr<Texture>> RotateTexture(std::shared_ptr<Texture> source, float angleDegrees);

    /// Completes when the flier has faded in. A portrait flier is rotated to fill the screen.
    Task<> ShowAsync(FlierMaster::Row master);
    Task<> HideAsync();
    /// Limits the position of the image so that its edge stays outside the window.
    Vector2 ClampToWindow(Vector2 rawPosition) const;

    void Update() override;

    FIELDS(own(_parentRect), _rectTransform, _image, own(_canvasGroup), _aspectRatioFitter)

  private:
    Task<> FadeAsync(float alpha);
    void TouchBack();
    void DragAndMove();
    void PinchScaleFlier();

    Ptr<RectTransform> _parentRect;
    Ptr<RectTransform> _rectTransform; ///< moved and scaled; the image fits into it
    Ptr<RawImage> _image;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<AspectRatioFitter> _aspectRatioFitter;

    bool _isOpen = false; ///< from the request until the end of the fade-out
    bool _fading = false, _isDragging = false;
    std::optional<double> _startTouchTime; ///< empty unless the first finger touched the open viewer
    Vector2 _dragStartPos, _touchStartPos;
    float _zoomStartDistance = 0, _zoomStartScale = 1;
    Disposable _backKey;
};

} // namespace Zav
