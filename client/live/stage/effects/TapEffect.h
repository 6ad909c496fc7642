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

  private:
    Ptr<ParticleSystem> particle;
};

/// Follows a flick. Its pictures point to the left.
class SlideFlickEffect : public TapEffect {
  public:
    void Setup(int direction);
};

} // namespace Zav
