#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// Deactivates its object when the animation has ended.
class AnimationFinishWaiter : public Component {
  public:
    void Update() override {
        if (!_animation->IsPlaying())
            gameObject().SetActive(false);
    }

    FIELDS(own(_animation))

  private:
    Ptr<Animation> _animation;
};

} // namespace Zav
