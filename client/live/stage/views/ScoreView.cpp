/*
 * Shows the running score, combo, rank and gauge of a live. Initialize sets up the buffer and the
 * rank subscriptions, after which UpdateView passes each result to the combo display and to either
 * the single or the shared gauge. Rank changes go through _currentScoreRank, so the label and the
 * top rank mark follow it without being set directly. Initialize is meant to run once, since a
 * second call would subscribe again and swap the score fields back.
 */
#include "client/live/stage/views/ScoreView.h"

#include "client/data/live/LiveMode.h"
#include "client/data/options/Option.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/ComboDirection.h"

COMPONENT(Zav::ScoreView)

namespace Zav {

void ScoreView::Initialize(const LiveStartInfo& startInfo, bool showTechnicalScore) {
    _addScoreBuffer.emplace(_addScoreBase, 4, nullptr, false).Fill();
    const LiveRules rules = startInfo.Mode().GetRules(startInfo);
    // This handler is not bound to the view's lifetime, so it holds its own pointer and tests it.
    // The next one uses the view itself and is therefore bound with AddTo.
    if (_ssRankObject)
        _currentScoreRank.Subscribe([mark = _ssRankObject, top = rules.TopRank](ScoreRank rank) {
            if (mark)
                mark->SetActive(rank >= top);
        });
    if (_rankText) {
        _rankText->gameObject().SetActive(rules.Goal == LiveGoal::Rank);
        _currentScoreRank.Subscribe([this](ScoreRank rank) { _rankText->SetText(ToText(rank)); }).AddTo(*this);
    }
    // Has to precede the swap: it sets _isChampionship and hides the large score object, which the
    // last line can then show again as _technicalScore.
    ScoreViewBase::Initialize(startInfo, _score->gameObject());
    if (_isChampionship)
        std::swap(_score, _technicalScore); // the only score stands in the large place
    _technicalScore->gameObject().SetActive(showTechnicalScore);
}

void ScoreView::Prepare() {
    if (!_rankText)
        return;
    for (const ScoreRank rank : ValuesOf<ScoreRank>()) {
        _rankText->SetText(ToText(rank));
        _rankText->Prepare();
    }
    _rankText->SetText(ToText(_currentScoreRank.Value()));
}

void ScoreView::UpdateView(const LiveModel& model, int addScore) {
    UpdateCombo(model);
    if (model.ShowTechnicalScore) {
        _technicalScore->SetValue(model.TechnicalScore());
        // Leaves before the normal score, the rank and the added points are touched.
        if (_isChampionship)
            return _gauge->SetAnchorMax({GetTechnicalGaugeValue(model.TechnicalScore()), 1});
    }
    if (MultiData) {
        UpdateForMulti(0, model.Score());
    } else {
        _score->SetValue(model.Score());
        _gauge->SetAnchorMax({LiveCalculator::GetGaugeValue(model.Score(), model.TargetScore), 1});
        _currentScoreRank.SetValue(model.ScoreRank());
    }
    if (addScore > 0)
        ShowAddedScore(addScore);
}

void ScoreView::UpdateCombo(const LiveModel& model) {
    // Assisted notes leave the combo as it is, and a grade run continues with that of the song before.
    const bool hasGrown = model.Combo() == std::exchange(_lastCombo, model.Combo()) + 1;
    const Option& option = Option::Current();
    const bool isInCentre =
        option.ComboViewType == ComboViewType::Center ||
        (option.EvaluationViewType == EvaluationViewType::Center && option.ComboViewType != ComboViewType::None);
    const bool isDecorated = model.IsInDecoratedComboPace();
    const bool isShown = isInCentre && model.Combo() > 0;
    _combo->gameObject().SetActive(isShown && !isDecorated);
    _decoratedCombo->gameObject().SetActive(isShown && isDecorated);
    if (!isShown)
        return;
    (isDecorated ? _decoratedCombo : _combo)->SetValue(model.Combo());
    _comboAnime->Stop();
    _comboAnime->Play();
    // The test for a positive step also guards the remainder. With a step of 100, a combo of 200
    // is celebrated and 201 is not.
    const int step = model.EffectTriggerComboCount;
    if (_comboDirection && hasGrown && step > 0 && model.Combo() % step == 0)
        _comboDirection->Play(model.Combo());
}

void ScoreView::ShowAddedScore(int addScore) {
    NumberAnimationView& view = _addScoreBuffer->Get();
    view.gameObject().SetActive(true);
    view.transform().SetAsLastSibling();
    view.SetValue(addScore);
    view.Play();
}

// Needs MultiData and an index from 0 to 3. Segments are laid end to end: scores of 100, 0 and 300
// give one from 0 to the value for 100 and one from there to the value for 400.
void ScoreView::UpdateForMulti(int index, int score) {
    MultiData->Scores.at(size_t(index)) = score;
    int sum = 0;
    float filled = 0;
    for (size_t i = 0; i < std::min(MultiData->Scores.size(), _multiGauges.size()); ++i) {
        if (MultiData->Scores[i] == 0)
            continue;
        _multiGauges[i]->SetAnchorMin({filled, 0});
        sum += MultiData->Scores[i];
        filled = LiveCalculator::GetGaugeValue(sum, MultiData->TargetScore);
        _multiGauges[i]->SetAnchorMax({filled, 1});
    }
    _score->SetValue(MultiData->Total());
    _currentScoreRank.SetValue(MultiData->ScoreRank());
}

} // namespace Zav
