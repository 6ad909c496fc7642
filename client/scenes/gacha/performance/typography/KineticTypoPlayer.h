#pragma once
#include "client/scenes/gacha/performance/typography/KineticTypoAnimationBase.h"

namespace Zav {

/// Plays the text animation on its object: after a delay, when it is enabled, or in a loop.
///
/// A new play, or disabling the component, cancels the running one.
class KineticTypoPlayer : public Component {
  public:
    /// The label on the same object.
    Ptr<Label> Text();

    /// The text is hidden until the animation starts.
    Task<> PlayAsync(CancellationToken token = {});
    /// See `KineticTypoAnimationBase`.
    void ChangeTextColors(Color color);

    void OnEnable() override;
    void OnDisable() override { _source.Cancel(); }

    FIELDS(_durationText, _startDelay, _isLoop, _loopInterval, _playOnEnable)

  private:
    void Initialize();

    float _durationText = 0.5f; ///< seconds for one character
    float _startDelay = 0;      ///< seconds
    bool _isLoop = false;
    float _loopInterval = 0; ///< seconds
    bool _playOnEnable = false;

    Ptr<KineticTypo::KineticTypoAnimationBase> _animation;
    bool _isInitialized = false;
    bool _isShowing = false; ///< set while a play activates the object
    Ptr<Label> _text;
    CurrentPlay _source;
};

} // namespace Zav
