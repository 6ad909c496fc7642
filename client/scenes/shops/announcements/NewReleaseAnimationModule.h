#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

class MultiReleaseAnimationView;
class OneEachReleaseAnimationView;

/// Announces the songs released since the player's last visit: a few songs one by one, more of them as a list.
class NewReleaseAnimationModule : public FadeModuleBase {
  public:
    static constexpr size_t MaxSingleSongs = 4;

    /// Whether there is anything to announce.
    static bool HasPerformance();

    /// Completes when the player continues.
    Task<> PlayAnimationAsync();

    FIELDS(_oneEachView, _multiView)

  private:
    Ptr<OneEachReleaseAnimationView> _oneEachView;
    Ptr<MultiReleaseAnimationView> _multiView;
};

} // namespace Zav
