#pragma once
#include "client/ui/modules/ClubItemObject.h"

#include <deque>

namespace Zav {

class ClubBackgroundModule;
class SoundManagerBase;

/// Switches the effects of the club's items in time with the song.
class LiveClubItemManager {
  public:
    /// At each trigger time, the effects controlled by the chart are switched on or off in turn, beginning with on.
    LiveClubItemManager(const ClubBackgroundModule& background, Ptr<SoundManagerBase> soundManager,
                        std::deque<float> triggers);

    /// Restarts with these trigger times.
    void Reset(std::deque<float> triggers);
    /// Call once per frame.
    void Update();

  private:
    void Toggle(bool isActive);

    std::vector<Ptr<ClubItemObject>> _beatObjects, _triggerObjects;
    Ptr<SoundManagerBase> _soundManager;
    std::deque<float> _triggers;
    bool _isActive = false;
};

} // namespace Zav
