#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "engine/animation/TimelineDirector.h"

namespace Zav {

/// The intro of an anniversary card.
class GachaAnimationWhoAreYouAnimation : public Component,
                                         public IGachaCommonAnimation,
                                         public IHasPlayableDirector,
                                         public IHasPostEffect {
  public:
    void PreparePlayable() override;
    /// If the token is cancelled meanwhile, it throws after resetting the stage.
    Task<> PlayAsync(CancellationToken token = {}) override;
    Ptr<GachaAnimationPostEffect> PostEffect() const override { return _postEffect; }

    FIELDS(_postEffect, own(_playableDirector), _root)

  private:
    Ptr<GachaAnimationPostEffect> _postEffect;
    Ptr<TimelineDirector> _playableDirector;
    Ptr<GameObject> _root; ///< active only during the animation
};

} // namespace Zav
