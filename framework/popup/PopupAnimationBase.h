#pragma once
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/Namespace.h"

namespace Zarodor::Popup {

/// A popup's opening and closing animation.
class PopupAnimationBase : public Component {
  public:
    /// True while an animation runs; the popup takes no input meanwhile.
    bool IsPlaying() const { return _isPlaying; }
    /// True while the popup is open or animating.
    bool IsActive() const { return _isActive; }

    Task<> PlayPopupMotionAsync(bool isOpen);

    FIELDS(optional(_canvasGroup))

  protected:
    virtual Task<> PlayMotionAsync(bool isOpen) = 0;

    Ptr<CanvasGroup> _canvasGroup;

  private:
    bool _isPlaying = false, _isActive = false;
};

/// Scales the popup up from a smaller size.
class ScalePopupAnimation : public PopupAnimationBase {
  public:
    struct PopupMotion {
        Ease TweenEaseType = Ease::OutCubic;
        float Duration = 0.24f;
        FIELDS(TweenEaseType, Duration)
    };

    MORE_FIELDS(PopupAnimationBase, _showMotion, _hideMotion, smallScale)

  protected:
    Task<> PlayMotionAsync(bool isOpen) override;

  private:
    PopupMotion _showMotion, _hideMotion{Ease::InQuad, 0.16f};
    float smallScale = 0.9f;
};

/// Fades the popup and its backdrop in while the sheet rises slightly, and fades them out.
class RisePopupAnimation : public PopupAnimationBase {
  public:
    MORE_FIELDS(PopupAnimationBase, _sheet, _distance)

  protected:
    Task<> PlayMotionAsync(bool isOpen) override;

  private:
    Ptr<RectTransform> _sheet;
    float _distance = 24;
};

} // namespace Zarodor::Popup
