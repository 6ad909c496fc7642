#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/draw/Sprite.h"

namespace Zav {

/// Base of the animations for a fever, which ends in success or failure.
class FeverAnimationBase : public Component {
  public:
    void Show() { NotBuilt(What); }
    void Finish() { NotBuilt(What); }
    void Fail() { NotBuilt(What); }

  protected:
    static constexpr const char* What = "the animations of a fever";
};

class FeverGauge : public FeverAnimationBase {
  public:
    /// From 0 to 1.
    void SetProgress(float) { NotBuilt(What); }
};

/// Shown from the time when the player's gauge is full until the end of the fever.
class FeverFullChargeAnimation : public FeverAnimationBase {
  public:
    void Begin() { NotBuilt(What); }
};

/// The cut-in of the member whose player has filled the gauge.
class FeverCharacterCutin : public FeverAnimationBase {
  public:
    void SetSprite(std::shared_ptr<Sprite>) { NotBuilt(What); }
};

} // namespace Zav
