#include "client/live/results/LiveResultScoreGaugePresenter.h"

#include "client/api/ActionLog.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/pictures/TextureCache.h"
#include "client/app/pictures/TextureExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::LiveResultScoreGaugePresenter)

namespace Zav {

/// Shows a result that nobody has played.
class LiveResultScoreGaugeDebugStarter : public ZavDebugStarter<LiveResultScoreGaugePresenter> {
  protected:
    Task<> InitializeAsync(LiveResultScoreGaugePresenter& screen) override {
        return screen.InitializeAsync(LiveResultData::CreateMock());
    }
};

namespace {

/// By `ClearRank`.
constexpr std::array ClearRankNames = {"Not cleared", "Cleared",          "Assisted full combo",
                                       "Full combo",  "Great full combo", "Perfect full combo"};

ScoreRank GetRank(const LiveResultData& data) {
    const LiveModel& model = *data.LiveModel;
    if (data.MultiScore)
        return data.MultiScore->ScoreRank();
    if (data.LiveStartInfo->IsChampionship())
        return LiveCalculator::GetTechnicalScoreRank(model.TechnicalScore());
    if (data.LiveStartInfo->IsGrowth()) // whose own target is the opponent's
        return LiveCalculator::GetScoreRank(model.Score(), data.LiveStartInfo->GetTargetScore());
    return model.ScoreRank();
}

} // namespace

Task<> LiveResultScoreGaugePresenter::InitializeInternalAsync() {
    const LiveModel& model = *_data->LiveModel;
    _commonModule->ToggleShowUIs(true);
    _scoreGauge->Initialize(*_data->LiveStartInfo, model.ShowTechnicalScore);
    ShowLeader();
    _rankGroup->SetAlpha(0);
    _maxCombo->SetText(Format("{0:#,##0}", model.MaxCombo()));
    _clearRank->SetText(ClearRankNames.at(size_t(model.ClearRank())));
    const EvaluationCounts& counts = model.GetEvaluationCounts();
    const int most = std::max(1, std::ranges::max(counts));
    for (size_t i = 0; i < counts.size(); ++i) {
        _evaluationCounts.at(i)->SetText(Format("{0:#,##0}", counts[i]));
        _evaluationBars.at(i)->SetFillAmount(float(counts[i]) / float(most));
    }
    if (_holder->Client)
        NotBuilt("the results of a room");
    return Done();
}

Task<> LiveResultScoreGaugePresenter::FinishOpenAsync() {
    if (TutorialManager::IsTutorialInProgress() && TutorialManager::IsTutorialV2()) {
        using enum TutorialActionType;
        constexpr int GaugeScreen = 10;
        const auto action = _data->LiveStartInfo->IsTutorialLesson ? TutorialLessonResultV2 : TutorialLiveResultV2;
        TutorialActionId::SendTutorialActionAsync(action, GaugeScreen).Forget();
    }
    const CancellationToken token = DestroyToken();
    const auto model = _data->LiveModel;
    const auto room = _data->MultiScore;
    co_await _scoreGauge->AnimateAsync(
        room ? room->Total() : model->Score(), room ? room->TargetScore : model->TargetScore,
        model->ShowTechnicalScore ? std::optional(model->TechnicalScore()) : std::nullopt, token);
    token.ThrowIfCanceled();
    ShowRank();
    co_await LiveResultPresenterBase::FinishOpenAsync();
    _commonModule->ShowBackButtons(*_data);
}

void LiveResultScoreGaugePresenter::ShowLeader() {
    const auto cardIds = _data->LiveStartInfo->GetPlayMainCardIds();
    const auto card = cardIds.empty() ? nullptr : CardMaster::GetOrDefault(cardIds.front());
    _leader->gameObject().SetActive(card != nullptr);
    if (card)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(card->Character()->StandUpIllustPath()), *_leader,
                  DestroyToken(), true)
            .Forget();
}

void LiveResultScoreGaugePresenter::ShowRank() {
    if (_data->LiveStartInfo->IsTower()) // passed or not, and nothing else
        return;
    _scoreRank->SetText(ToText(GetRank(*_data)));
    FadeTo(*_rankGroup, 1, FadeTime);
}

} // namespace Zav

COMPONENT(Zav::LiveResultScoreGaugeDebugStarter)
