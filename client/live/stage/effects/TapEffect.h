#pragma once
#include "client/Namespace.h"
#include "engine/draw/ParticleSystem.h"

namespace Zav {

/// A burst of particles where something was touched. It begins when its object becomes active, and switches that off
/// when it is over.
class TapEffect : public Component {
  public:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void LateUpdate() override;

    /// Goes where the target goes, and ends with it; at most until it begins anew.
    void Follow(Transform& target) { _target = &target; }
    bool IsFollowing(const Transform& target) const { return _target && _target->Get() == &target; }

  private:
    Ptr<ParticleSystem> particle;
    std::optional<Ptr<Transform>> _target;
};

/// Follows a flick. Its pictures point to the left.
class SlideFlickEffect : public TapEffect {
  public:
    void Setup(int direction);
};

} // namespace Zav
