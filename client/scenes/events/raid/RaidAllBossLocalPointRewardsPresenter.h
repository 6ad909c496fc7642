#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/ui/Label.h"

namespace Zav {

class GaugeMilestone;
class LocalPointRewardsView;

/// The rewards for points that several bosses of a raid must all reach.
class RaidAllBossLocalPointRewardsPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_localPointRewardsView, _localPointName, _localPointGauge, _currentLocalPoint)

  private:
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<LocalPointRewardsView> _localPointRewardsView;
    Ptr<Label> _localPointName;
    Ptr<GaugeMilestone> _localPointGauge;
    Ptr<Label> _currentLocalPoint;
};

} // namespace Zav
