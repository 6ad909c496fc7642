#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckSelectBase.h"

namespace Zav {

class LiveStartTowerInfo;

/// The deck for a floor of a tower. Its gauge shows the power that clears the floor.
class TowerDeckSelectPresenter : public AllStarUnitDeckSelectBase {
  public:
    using AllStarUnitDeckSelectBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) override;

  protected:
    std::shared_ptr<LiveStartAllStarDeckInfoBase> AllStarDeckInfo() const override;
    Task<> LoadSceneDeckCardSelectAsync(int index) override;

  private:
    std::shared_ptr<LiveStartTowerInfo> _towerInfo;
};

} // namespace Zav
