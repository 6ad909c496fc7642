#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/events/EventResponse.h"

namespace Zav {

class EventRewardsInfoCarousel;

/// Lists what an event can give: a page for each kind of reward. Each kind of event has its own initializer.
class EventRewardsPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row currentEvent, EventRanks myRankings, EventInfo eventInfo);
    /// Asks the server for the ranks and the audience.
    Task<> InitializeForRaveAsync(EventMaster::Row currentEvent);
    /// Only for one special raid boss.
    void InitializeAsSpecialRaidBoss(RaidBossInfo specialRaidBossInfo);

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_rewardsInfoCarousel)

  private:
    void SetEvent(EventMaster::Row event);

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<EventRewardsInfoCarousel> _rewardsInfoCarousel;
};

} // namespace Zav
