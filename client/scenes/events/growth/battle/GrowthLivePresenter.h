#pragma once
#include "client/app/MultiTicker.h"
#include "client/live/flow/SingleLivePresenter.h"

namespace Zav {

/// The screen of a battle. Before the song it shows the score to reach.
class GrowthLivePresenter : public SingleLivePresenter {
  public:
    Task<> FinishOpenAsync() override;

    FIELDS(_targetScoreTicker)

  private:
    Task<> ShowTargetScoreAsync();

    Ptr<MultiTicker> _targetScoreTicker;
};

} // namespace Zav
