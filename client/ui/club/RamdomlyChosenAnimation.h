#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// Shows one of several animations at a time, and a random one whenever it has ended. Each animation must start when
/// its object is activated.
class RamdomlyChosenAnimation : public Component {
  public:
    /// Changes to a random animation, possibly the same one.
    void OnAnimationEnded();

    void Start() override;
    void Update() override;

    FIELDS(optional(_randomlyChosenAnimations), optional(_activeAnimation))

  private:
    /// Returns the first active animation, or null.
    Ptr<Animation> FindActive() const;

    std::vector<Ptr<Animation>> _randomlyChosenAnimations;
    Ptr<Animation> _activeAnimation;
};

} // namespace Zav
