#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckSelectBase.h"

namespace Zav {

class LiveStartRaidAllStarInfo;

/// The deck of 16 cards for a special raid boss.
class RaidAllStarUnitDeckSelectPresenter : public AllStarUnitDeckSelectBase {
  public:
    using AllStarUnitDeckSelectBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) override;

  protected:
    std::shared_ptr<LiveStartAllStarDeckInfoBase> AllStarDeckInfo() const override;
    Task<> LoadSceneDeckCardSelectAsync(int index) override;

  private:
    std::shared_ptr<LiveStartRaidAllStarInfo> _raidInfo;
};

} // namespace Zav
