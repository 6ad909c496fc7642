#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/events/EventResponse.h"

namespace Zav {

class EventRewardsInfoCarousel;

/// Lists what an event can give: a page for each kind of reward. Each initializer asks the server how far the player
/// is.
class EventRewardsPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row currentEvent);
    Task<> InitializeForRaveAsync(EventMaster::Row currentEvent);
    /// Only this special boss of a raid, as it is now. It stays when others have come, and when the raid has closed.
    Task<> InitializeAsSpecialRaidBoss(RaidBossInfo specialRaidBossInfo);
    Task<> FinishOpenAsync() override;

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_rewardsInfoCarousel)

  private:
    void SetEvent(EventMaster::Row event);
    Task<> FetchInfoAsync();

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<EventRewardsInfoCarousel> _rewardsInfoCarousel;
    std::shared_ptr<const EventInfo> _info = std::make_shared<EventInfo>();
};

} // namespace Zav
