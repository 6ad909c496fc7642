#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckSelectBase.h"

namespace Zav {

/// The deck for a floor of a tower. Its gauge shows the power that clears the floor.
class TowerDeckSelectPresenter : public AllStarUnitDeckSelectBase {
  public:
    using AllStarUnitDeckSelectBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);

  protected:
    Task<> LoadSceneDeckCardSelectAsync(int index) override;
};

} // namespace Zav
