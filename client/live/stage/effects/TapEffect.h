#pragma once
#include "client/Namespace.h"
#include "engine/draw/ParticleSystem.h"

namespace Zav {

/// A burst of particles at a touch. It starts when its object becomes active, and deactivates the object when it ends.
class TapEffect : public Component {
  public:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void LateUpdate() override;

    /// Follows the target and ends with it, until the effect is restarted.
    void Follow(Transform& target) { _target = &target; }
    bool IsFollowing(const Transform& target) const { return _target && _target->Get() == &target; }

  private:
    Ptr<ParticleSystem> particle;
    std::optional<Ptr<Transform>> _target;
};

/// An effect that follows a flick. Its images point to the left.
class SlideFlickEffect : public TapEffect {
  public:
    void Setup(int direction);
};

} // namespace Zav
