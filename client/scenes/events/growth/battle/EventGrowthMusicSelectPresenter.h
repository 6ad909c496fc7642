#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/events/GrowthMap.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The choice of a song for a battle.
class EventGrowthMusicSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row, int /*battleEnemyId*/, std::vector<GrowthMember>) {
        NotBuilt("the choice of a song for a growth battle");
    }
};

} // namespace Zav
