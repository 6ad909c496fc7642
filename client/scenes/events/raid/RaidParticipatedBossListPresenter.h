#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"

namespace Zav {

class RaidBossSelectListView;

/// The bosses that the player has fought in a raid, with the ranking of each.
class RaidParticipatedBossListPresenter : public EventSceneBase {
  public:
    /// Outlives the screen, for the way back.
    struct Context {
        float ScrollPosition = 0;
    };

    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master, std::shared_ptr<Context> context);

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_raidBossSelectListView)

  private:
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<RaidBossSelectListView> _raidBossSelectListView;
};

} // namespace Zav
