/*
 * Fills the result screen of a live with figures from its LiveModel and lets the next button leave
 * the live. All of it happens in one call to Show, which needs both the model and the start info
 * to be set in the data.
 */
#include "client/scenes/liveresult/LiveResultScoreGaugePresenter.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/live/engine/flow/LiveExit.h"
#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/live/engine/score/LiveModel.h"
#include "client/scenes/liveresult/LiveResultData.h"

COMPONENT(Zav::LiveResultScoreGaugePresenter)

namespace Zav {

void LiveResultScoreGaugePresenter::Show(const LiveResultData& data) {
    const LiveModel& model = *data.LiveModel;
    _title->SetText(data.LiveStartInfo->GetMusicInfo().first);
    _scoreRank->SetText(ToText(model.ScoreRank()));
    _score->SetText(Format("{0:#,##0}", model.Score()));
    _maxCombo->SetText(Format("{0:#,##0}", model.MaxCombo()));
    _clearRank->SetText(ToText(model.ClearRank()));
    for (size_t i = 0; i < _evaluationCounts.size(); ++i)
        _evaluationCounts[i]->SetText(Format("{0:#,##0}", model.GetEvaluationCounts().at(i)));
    // Captures the start info itself, because the click comes long after the reference to the data
    // may have ended.
    AddSE(_nextButton->OnClick(), OutgameSE::NextButton).Subscribe([startInfo = data.LiveStartInfo] {
        LiveExit::GoBackAsync(startInfo).Forget();
    });
}

} // namespace Zav
