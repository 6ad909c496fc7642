#pragma once
#include "client/ui/controls/NumberTextureView.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// A number that appears with an animation.
class NumberAnimationView : public NumberTextureView {
  public:
    void Play() {
        _animation->Stop();
        _animation->Play();
    }

    MORE_FIELDS(NumberTextureView, _animation)

  private:
    Ptr<Animation> _animation;
};

} // namespace Zav
