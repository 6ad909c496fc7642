#pragma once
#include "client/data/live/LiveStartAllStarDeckInfoBase.h"
#include "client/data/live/TowerStageListData.h"
#include "shared/live/LiveModes.h"

namespace Zav {

/// A floor of a tower, and the deck for it. All floors of a tower share one deck.
class LiveStartTowerInfo : public LiveStartAllStarDeckInfoBase {
  public:
    explicit LiveStartTowerInfo(const TowerStageListData& floor) : Master(floor.Master), Status(floor.Status) {}

    const TowerStageMaster::Row Master;
    TowerStageStatus Status; ///< before the song

    int DeckId() const override { return Master->TowerId; }
    std::shared_ptr<const IParameterBonusMaster> OtherBonusMaster() const override { return Master->Tower(); }
    Cards GetUsableCards() const override;

    TowerStartRequest ToRequest(int chartId) const;

  protected:
    Task<std::vector<int>> RequestGetDeckContentAsync() const override;
    Task<> RequestModifyDeckContentAsync(std::vector<int> cardIds) const override;
};

} // namespace Zav
