#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// Shows one of several animations at a time, and another one at random whenever it has ended. Each must play as soon
/// as its object becomes active.
class RamdomlyChosenAnimation : public Component {
  public:
    /// Changes to one of the animations, perhaps the same.
    void OnAnimationEnded();

    void Start() override;
    void Update() override;

    FIELDS(optional(_randomlyChosenAnimations), optional(_activeAnimation))

  private:
    /// The first that is active; none when no one is.
    Ptr<Animation> FindActive() const;

    std::vector<Ptr<Animation>> _randomlyChosenAnimations;
    Ptr<Animation> _activeAnimation;
};

} // namespace Zav
