#pragma once
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/Namespace.h"

namespace Zarodor::Popup {

/// How a popup comes and goes.
class PopupAnimationBase : public Component {
  public:
    /// A motion runs. Until its end the popup takes no input.
    bool IsPlaying() const { return _isPlaying; }
    /// The popup is open, or a motion runs.
    bool IsActive() const { return _isActive; }

    Task<> PlayPopupMotionAsync(bool isOpen);

    FIELDS(optional(_canvasGroup))

  protected:
    virtual Task<> PlayMotionAsync(bool isOpen) = 0;

    Ptr<CanvasGroup> _canvasGroup;

  private:
    bool _isPlaying = false, _isActive = false;
};

/// Grows out of a smaller one.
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

/// Fades in with everything behind it while its sheet rises a little, and fades out.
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
