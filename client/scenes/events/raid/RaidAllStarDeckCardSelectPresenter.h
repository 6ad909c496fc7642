#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckCardSelectBase.h"

namespace Zav {

class LiveStartRaidAllStarInfo;

/// The choice of a card for the deck against a special raid boss, among all cards of the player.
class RaidAllStarDeckCardSelectPresenter : public AllStarUnitDeckCardSelectBase {
  public:
    using AllStarUnitDeckCardSelectBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartRaidAllStarInfo> raidInfo, int index);
};

} // namespace Zav
