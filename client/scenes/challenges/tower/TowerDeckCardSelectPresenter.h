#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckCardSelectBase.h"

namespace Zav {

class LiveStartTowerInfo;

/// The choice of a card for a tower's deck, among those that the tower accepts.
class TowerDeckCardSelectPresenter : public AllStarUnitDeckCardSelectBase {
  public:
    using AllStarUnitDeckCardSelectBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartTowerInfo> towerInfo, int index);
};

} // namespace Zav
