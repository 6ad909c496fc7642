#pragma once
#include "client/data/live/LiveStartAllStarDeckInfoBase.h"
#include "shared/events/EventRaid.h"
#include "shared/masters/RaidBossMaster.h"

namespace Zav {

/// A special raid boss that is met with a deck of 16 cards. All bosses of an event share one deck.
class LiveStartRaidAllStarInfo : public LiveStartAllStarDeckInfoBase {
  public:
    explicit LiveStartRaidAllStarInfo(RaidBossMaster::Row master) : Master(std::move(master)) {}

    const RaidBossMaster::Row Master;

    int DeckId() const override { return Master->EventId; }
    RowOf<Shared::EventSpecificBonusMaster> EventSpecificBonusMaster() const override;
    std::shared_ptr<const IParameterBonusMaster> OtherBonusMaster() const override { return Master; }

    RaidAllStarSoloLiveStartRequest ToRequest(int chartId) const;

  protected:
    Task<std::vector<int>> RequestGetDeckContentAsync() const override;
    Task<> RequestModifyDeckContentAsync(std::vector<int> cardIds) const override;
};

} // namespace Zav
