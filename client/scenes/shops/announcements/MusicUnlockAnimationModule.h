#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/animation/TimelineDirector.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class OneEachReleaseAnimationView;

/// The animation for a song that a live has unlocked. The player taps to continue from scene to scene.
class MusicUnlockAnimationModule : public FadeModuleBase {
  public:
    /// Completes after the player's last tap.
    Task<> PlayAsync(MusicMaster::Row music);

    FIELDS(_animations, _releaseAnimation)

  private:
    std::vector<Ptr<TimelineDirector>> _animations; ///< one until the first tap, one after it
    Ptr<OneEachReleaseAnimationView> _releaseAnimation;
};

} // namespace Zav
