#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "engine/animation/Animation.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/Graphic.h"

// The fade-outs at the end of a card's intro. When disabled, they become transparent again.

namespace Zav {

/// Plays a fade until its clip ends or calls `GoNext`.
class GachaFadeOutBase : public Component, public IGachaCommonAnimation {
  public:
    /// Ends early, without an exception, when the token is cancelled.
    Task<> PlayAsync(CancellationToken token = {}) override;
    /// Called by the clip when the next stage may begin.
    void GoNext() { _canGoNext = true; }

    FIELDS(own(_animation))

  protected:
    Ptr<Animation> _animation;

  private:
    bool _canGoNext = false;
};

/// For objects in world space, such as the logo of a unit.
class GachaAnimationFlavorFadeOut final : public GachaFadeOutBase {
  public:
    void OnDisable() override;

    MORE_FIELDS(GachaFadeOutBase, _resetTargets)

  private:
    std::vector<Ptr<SpriteRenderer>> _resetTargets;
};

/// For graphics on a canvas, in the intros of navigation and anniversary cards.
class GachaAnimationGraphicFadeOut final : public GachaFadeOutBase {
  public:
    void OnDisable() override;

    MORE_FIELDS(GachaFadeOutBase, _resetTargets)

  private:
    std::vector<Ptr<Graphic>> _resetTargets;
};

} // namespace Zav
