#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "engine/animation/Animation.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/Graphic.h"

// How the stages of a drawn card end. What they fade in is transparent again once they are disabled.

namespace Zav {

/// Plays a fade until its clip calls `GoNext`, or ends.
class GachaFadeOutBase : public Component, public IGachaCommonAnimation {
  public:
    /// Ends early, without an exception, when the token is cancelled.
    Task<> PlayAsync(CancellationToken token = {}) override;
    /// For the clip: what follows may begin.
    void GoNext() { _canGoNext = true; }

    FIELDS(own(_animation))

  protected:
    Ptr<Animation> _animation;

  private:
    bool _canGoNext = false;
};

/// In the world, for the logo of a unit.
class GachaAnimationFlavorFadeOut final : public GachaFadeOutBase {
  public:
    void OnDisable() override;

    MORE_FIELDS(GachaFadeOutBase, _resetTargets)

  private:
    std::vector<Ptr<SpriteRenderer>> _resetTargets;
};

/// On a canvas, for the navigation clock and the anniversary.
class GachaAnimationGraphicFadeOut final : public GachaFadeOutBase {
  public:
    void OnDisable() override;

    MORE_FIELDS(GachaFadeOutBase, _resetTargets)

  private:
    std::vector<Ptr<Graphic>> _resetTargets;
};

} // namespace Zav
