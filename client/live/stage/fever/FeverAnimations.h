#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/draw/Sprite.h"

namespace Zav {

/// Something that comes for a fever, and ends well or badly.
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

/// From when the player's gauge is full to the end of the fever.
class FeverFullChargeAnimation : public FeverAnimationBase {
  public:
    void Begin() { NotBuilt(What); }
};

/// The member of a player whose gauge is full.
class FeverCharacterCutin : public FeverAnimationBase {
  public:
    void SetSprite(std::shared_ptr<Sprite>) { NotBuilt(What); }
};

} // namespace Zav
