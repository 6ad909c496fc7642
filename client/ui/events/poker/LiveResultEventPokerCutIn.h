#pragma once
#include "client/app/sound/SoundPlayer.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/ui/Label.h"
#include "shared/events/Enums.h"

namespace Zav {

/// Announces a poker hand and its factor in full screen.
class LiveResultEventPokerCutIn : public Component {
  public:
    /// Completes when the animation has ended. Cancelling jumps to its end.
    Task<> PlayAnimationAsync(PokerHandCategory hand, CancellationToken skip = {});
    /// Returns to the first frame. The caller hides the object.
    void ResetAnimation(PokerHandCategory hand);

    FIELDS(_handAnimations, _ses, _rate)

  private:
    // Both by hand.
    std::vector<Ptr<TimelineDirector>> _handAnimations;
    std::vector<OutgameSE> _ses;
    Ptr<Label> _rate;
};

} // namespace Zav
