#pragma once
#include "client/ui/modules/ClubItemObject.h"

#include <deque>

namespace Zav {

class ClubBackgroundModule;
class SoundManagerBase;

/// Lets the equipment of the club room play along with a song.
class LiveClubItemManager {
  public:
    /// At the first of the times the effects that the chart switches come on, at the second they go off, and so on.
    LiveClubItemManager(const ClubBackgroundModule& background, Ptr<SoundManagerBase> soundManager,
                        std::deque<float> triggers);

    /// Begins anew with these.
    void Reset(std::deque<float> triggers);
    /// Once a frame.
    void Update();

  private:
    void Toggle(bool isActive);

    std::vector<Ptr<ClubItemObject>> _beatObjects, _triggerObjects;
    Ptr<SoundManagerBase> _soundManager;
    std::deque<float> _triggers;
    bool _isActive = false;
};

} // namespace Zav
