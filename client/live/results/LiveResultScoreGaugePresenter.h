#pragma once
#include "client/live/results/LiveResultPresenterBase.h"
#include "client/live/results/LiveResultScoreGaugeView.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// The first screen after a live: what was reached.
class LiveResultScoreGaugePresenter : public LiveResultPresenterBase {
  public:
    Task<> FinishOpenAsync() override;

    FIELDS(_leader, _scoreGauge, _rankGroup, _scoreRank, _maxCombo, _clearRank, many(6, _evaluationCounts),
           many(6, _evaluationBars))

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void ShowLeader();
    void ShowRank();

    Ptr<RawImage> _leader;
    Ptr<LiveResultScoreGaugeView> _scoreGauge;
    Ptr<CanvasGroup> _rankGroup;
    Ptr<Label> _scoreRank, _maxCombo, _clearRank;
    // By judgement.
    std::vector<Ptr<Label>> _evaluationCounts;
    std::vector<Ptr<Image>> _evaluationBars;
};

} // namespace Zav
