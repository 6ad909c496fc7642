#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckSelectBase.h"

namespace Zav {

/// The deck of 16 cards for a special raid boss.
class RaidAllStarUnitDeckSelectPresenter : public AllStarUnitDeckSelectBase {
  public:
    using AllStarUnitDeckSelectBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);

  protected:
    Task<> LoadSceneDeckCardSelectAsync(int index) override;
};

} // namespace Zav
