/*
 * Declares the result screen with the score gauge, the ranks, the combo and a label with a bar for
 * each of six judgements. It joins the opening of a LiveResultPresenterBase by overriding its
 * initialization and the end of its opening.
 */
#pragma once
#include "client/scenes/liveresult/LiveResultPresenterBase.h"
#include "client/scenes/liveresult/LiveResultScoreGaugeView.h"

namespace Zav {

/// The first screen after a live: what was reached.
class LiveResultScoreGaugePresenter : public LiveResultPresenterBase {
  public:
    Task<> FinishOpenAsync() override;

    FIELDS(_scoreGauge, _rankGroup, _scoreRank, _maxCombo, _clearRank, many(6, _evaluationCounts),
           many(6, _evaluationBars))

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void ShowRank();

    Ptr<LiveResultScoreGaugeView> _scoreGauge;
    Ptr<CanvasGroup> _rankGroup;
    Ptr<Label> _scoreRank, _maxCombo, _clearRank;
    // By judgement.
    std::vector<Ptr<Label>> _evaluationCounts;
    std::vector<Ptr<Image>> _evaluationBars;
};

} // namespace Zav
