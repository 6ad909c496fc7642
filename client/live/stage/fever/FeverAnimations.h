#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"

namespace Zav {

/// Base of the animations for a fever, which end in success or failure.
class FeverAnimationBase : public Component {
  public:
    virtual void Show();
    /// `Finish` and `Fail` play the end. Only the first of them takes effect, and only while the object is visible.
    void Finish() { End(_finishClip); }
    void Fail() { End(_failClip); }
    void HideImmediate() { gameObject().SetActive(false); }

    FIELDS(own(_animation), _showClip, _finishClip, _failClip)

  protected:
    void Play(const std::shared_ptr<Clip>& clip) { _animation->Play(_animation->GetState(clip)); }

    Ptr<Animation> _animation;

  private:
    void End(const std::shared_ptr<Clip>& clip);

    std::shared_ptr<Clip> _showClip, _finishClip, _failClip;
    bool _isFinished = false;
};

/// Fills up while the player hits notes perfectly.
class FeverGauge : public FeverAnimationBase {
  public:
    void Show() override;
    /// From 0 to 1. The gauge moves there gradually.
    void SetProgress(float progress) { _targetProgress = progress; }

    void Update() override;

    MORE_FIELDS(FeverAnimationBase, _progressClip)

  private:
    std::shared_ptr<Clip> _progressClip; ///< draws the gauge from empty to full
    Animation::State _progressState;     ///< null until the gauge is shown
    float _targetProgress = 0;
};

/// Shown from the time when the player's gauge is full until the end of the fever.
class FeverFullChargeAnimation : public FeverAnimationBase {
  public:
    /// Call when the fever begins.
    void Begin() { Play(_beginClip); }

    MORE_FIELDS(FeverAnimationBase, _beginClip)

  private:
    std::shared_ptr<Clip> _beginClip;
};

/// The cut-in of the member whose player has filled the gauge.
class FeverCharacterCutin : public FeverAnimationBase {
  public:
    /// The member's card; null shows nothing.
    void SetSprite(std::shared_ptr<Sprite> sprite);

    MORE_FIELDS(FeverAnimationBase, _renderer)

  private:
    Ptr<Image> _renderer;
};

} // namespace Zav
