#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/animation/TimelineDirector.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class OneEachReleaseAnimationView;

/// Celebrates a song that a live has brought. The player taps from scene to scene.
class MusicUnlockAnimationModule : public FadeModuleBase {
  public:
    /// Completes after the player's last tap.
    Task<> PlayAsync(MusicMaster::Row music);

    FIELDS(_animations, _releaseAnimation)

  private:
    std::vector<Ptr<TimelineDirector>> _animations; ///< until the first tap, and after it
    Ptr<OneEachReleaseAnimationView> _releaseAnimation;
};

} // namespace Zav
