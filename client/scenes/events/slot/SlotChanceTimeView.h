#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/ui/Label.h"

namespace Zav {

/// The banner of chance time: how many spins are left at the present bet.
class SlotChanceTimeView : public Component {
  public:
    void Initialize(int count, int multiplier);
    void Render(int count, int multiplier);
    /// Announces that chance time has begun or ended with a spin. Otherwise nothing happens.
    Task<> PlayAsync(int prev, int current);

    FIELDS(_count, _startPlayable, _finishAnimation, _topAnimation)

  private:
    Ptr<Label> _count;
    Ptr<TimelineDirector> _startPlayable; ///< its parent is shown only while it plays
    Ptr<Animation> _finishAnimation;
    Ptr<AnimationSequencer> _topAnimation; ///< brings the banner in, and takes it out
};

} // namespace Zav
