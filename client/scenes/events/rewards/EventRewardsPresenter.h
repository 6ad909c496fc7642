#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "engine/core/Error.h"
#include "shared/events/EventResponse.h"

namespace Zav {

/// Lists what an event can give.
class EventRewardsPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row /*currentEvent*/, EventRanks /*myRankings*/, EventInfo /*eventInfo*/) {
        NotBuilt("the rewards of an event");
    }
    Task<> InitializeForRaveAsync(EventMaster::Row /*currentEvent*/) { NotBuilt("the rewards of a rave"); }
    void InitializeAsSpecialRaidBoss(RaidBossInfo /*specialRaidBossInfo*/) { NotBuilt("the rewards of a raid boss"); }
};

} // namespace Zav
