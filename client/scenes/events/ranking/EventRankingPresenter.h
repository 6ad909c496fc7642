#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "engine/core/Error.h"
#include "shared/events/EventRaid.h"

namespace Zav {

/// The rankings of an event.
class EventRankingPresenter : public EventSceneBase {
  public:
    // Each starts to load the screen. It begins with the page of that aggregation; 0 for the first one.
    static void Load(EventMaster::Row /*currentEvent*/, int /*aggregationId*/) { NotBuilt("the rankings of an event"); }
    static void LoadRaid(RaidBossInfo /*bossInfo*/) { NotBuilt("the ranking of a raid boss"); }
    static void LoadRave(EventMaster::Row /*currentEvent*/, int /*aggregationId*/) {
        NotBuilt("the rankings of a rave");
    }
};

} // namespace Zav
