/*
 * Fills the panel that shows a live's score, judgements, timing and HP, and counts its numbers up.
 * The long AnimateAsync overload drives it: it picks the models to show, writes the starting
 * values, then awaits the score, the judgement rows, the combo and finally the ranks. The steps
 * share _model and _judged, which must be set first and which ToggleDetail reads later for the
 * detailed histogram. The same cancellation token is passed down through these counts.
 */
#include "client/live/results/score/LiveResultScoreView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveMode.h"
#include "client/data/music/ChartModel.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/controls/PartialFullComboIcon.h"
#include "client/ui/controls/RankIcon.h"
#include "client/ui/music/MusicSelectParts.h"
#include "client/ui/music/ScoreText.h"
#include "engine/core/Rounding.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/live/LiveModes.h"
#include "shared/masters/GradeMusicListMaster.h"

COMPONENT(Zav::LiveResultScoreHPView)
COMPONENT(Zav::LiveResultTapTimingView)
COMPONENT(Zav::LiveResultScoreView)

namespace Zav {
namespace {

using Zarodor::Extensions::SetLocalScaleY;
using Zarodor::Extensions::SetSizeDeltaX;

constexpr size_t JustPerfect = size_t(Evaluation::JustPerfect), Perfect = size_t(Evaluation::Perfect);

// Zero counts as positive and becomes "+0". For a negative number no sign is added here, so the
// minus comes from ToCommaString.
std::string Signed(int number) { return (number >= 0 ? "+" : "") + ToCommaString(number); }

// Judges the live's own maximum combo, even when the panel shows the totals of a grade run.
ComboRank GetComboRank(const LiveResultData& data) {
    std::vector<ChartMaster::Row> charts;
    for (const auto& chart : data.LiveStartInfo->Charts)
        charts.push_back(chart->Master);
    return LiveCalculator::GetComboRank(data.LiveModel->MaxCombo(), GetPlayedCharts(charts),
                                        data.LiveStartInfo->IsSimpleMode);
}

} // namespace

void LiveResultScoreHPView::SetData(const LiveModel& model, int maxHP) {
    // HP may exceed the maximum. With 125 of 100 the ratio is 1.25: the main gauge is clamped to
    // its full 222 and the overflow gauge gets 0.25 * 222 = 55.5. A maximum of 0 leaves both
    // empty.
    const float ratio = maxHP > 0 ? float(model.HP()) / float(maxHP) : 0;
    _gauge->SetSprite(_gaugeSprites.at(model.IsDanger() ? 0 : 1));
    SetSizeDeltaX(_gauge->gameObject().rect(), Clamp01(ratio) * MaxSize);
    SetSizeDeltaX(*_overflowGauge, Clamp01(ratio - 1) * MaxSize);
    SetInt(*_currentValue, model.HP());
    SetInt(*_maxValue, maxHP);
}

// ---- the timing histogram

std::vector<int> LiveResultTapTimingView::CountBins(const std::vector<float>& values,
                                                    const std::vector<float>& borders) {
    // N borders enclose N - 1 bins. The max keeps the unsigned subtraction from wrapping around
    // when there are no borders.
    std::vector<int> counts(std::max<size_t>(borders.size(), 1) - 1);
    // lower_bound finds the first border that is not below the value, so the borders must be
    // ascending. With borders 0, 1, 2 the value 1 finds index 1 and goes to bin 0. Index 0 means
    // at or below the first border and index 3 above the last; such values are dropped.
    for (float value : values)
        if (const size_t upper = size_t(std::ranges::lower_bound(borders, value) - borders.begin());
            upper > 0 && upper < borders.size())
            ++counts[upper - 1];
    return counts;
}

Task<> LiveResultTapTimingView::GrowAsync(int delayFrames, std::function<void(float)> show, CancellationToken token) {
    // The component can be destroyed while the coroutine waits, so each step checks that it is
    // alive before touching the controls.
    const auto showIfAlive = [&](float progress) {
        if (IsAlive())
            show(progress);
    };
    co_await DelayFramesOrSkipAsync(delayFrames, token);
    co_await Zarodor::Helpers::UniTaskHelper::SetIntervalAsync(AnimationDuration, showIfAlive, token);
    showIfAlive(1);
}

Task<> LiveResultTapTimingView::AnimateAsync(std::vector<float> gaps, CancellationToken token) {
    const auto counts = CountBins(gaps, _lineSeparators);
    const int most = counts.empty() ? 0 : std::ranges::max(counts);
    // Without this exit the heights below would be divided by zero. A nonzero maximum also proves
    // that gaps is not empty, which the percentages rely on.
    if (most == 0)
        co_return;
    std::vector<Task<>> bars, percents;
    for (size_t i = 0; i < counts.size(); ++i) {
        // Copies are made only for bins that have none yet, so another call reuses the existing
        // bars.
        if (i == _lines.size()) {
            _lines.push_back(Clone(*_lineBase));
            _lines[i]->gameObject().SetActive(true);
        }
        SetLocalScaleY(*_lines[i], 0);
        // Heights are relative to the fullest bin: counts of 2, 4 and 1 give 0.5, 1 and 0.25. Bar
        // i starts i frames late, which makes the bars rise from one side to the other.
        const float height = float(counts[i]) / float(most);
        bars.push_back(GrowAsync(
            int(i), [line = _lines[i], height](float progress) { SetLocalScaleY(*line, height * progress); }, token));
    }
    co_await WhenAll(std::move(bars));

    const auto groups = CountBins(gaps, _percentSeparators);
    for (size_t i = 0; i < std::min(groups.size(), _percentTexts.size()); ++i) {
        // Divides by all gaps, including those outside the borders, so the texts need not add up
        // to 100.
        const float percent = float(groups[i]) * 100 / float(gaps.size());
        percents.push_back(GrowAsync(
            0,
            [text = _percentTexts[i], percent](float progress) {
                text->SetText(Format("{0}%", int(std::nearbyint(percent * progress))));
            },
            token));
    }
    co_await WhenAll(std::move(percents));
}

// ---- the panel

void LiveResultScoreView::Awake() {
    AddSE(_toggleDetailButton->OnClick()).Subscribe([this] { ToggleDetail(); });
}

void LiveResultScoreView::ToggleDetail() {
    SetActiveTapTimingDetailView(!_isDetailShown);
    // The exchange is evaluated last, so the flag is set only when the detail is really shown and
    // there are judgements to draw. Later openings keep the finished histogram instead of growing
    // it again.
    if (_isDetailShown && _judged && !std::exchange(_wasDetailAnimated, true))
        _tapTimingDetailView->AnimateAsync(_judged->Gaps(), DestroyToken()).Forget();
}

// The bars set the number of rows, so _fastEvaluations needs at least as many entries or at()
// throws.
void LiveResultScoreView::SetActiveTapTimingDetailView(bool isActive) {
    _isDetailShown = isActive;
    _tapTimingView->gameObject().SetActive(!isActive);
    SetActiveFromParent(*_tapTimingDetailView, isActive);
    for (size_t i = 0; i < _evaluationBars.size(); ++i) {
        SetActiveFromParent(*_evaluationBars[i], !isActive);
        SetActiveFromParent(*_fastEvaluations.at(i), isActive);
    }
}

Task<> LiveResultScoreView::AnimateAsync(std::shared_ptr<LiveResultData> data, bool showHighScore,
                                         CancellationToken token) {
    return AnimateAsync(std::move(data), showHighScore, nullptr, false, std::move(token));
}

Task<> LiveResultScoreView::AnimateAsync(std::shared_ptr<LiveResultData> data, bool showHighScore,
                                         std::shared_ptr<LiveModel> totalModel, bool isGradeTotal,
                                         CancellationToken token) {
    _model = data->LiveModel;
    // Without totals, everything comes from the live itself. With totals, score and combo come
    // from them, but the judgements do so only if isGradeTotal is set.
    const auto scoreModel = totalModel ? totalModel : _model;
    _judged = isGradeTotal ? scoreModel : _model;
    const bool showJustPerfect = ListsJustPerfect(*_model);
    showHighScore |= data->MainScoreType() == ScoreViewType::TechnicalScore;

    // The starting values are written before ShowAsync, so that the panel does not appear with old
    // numbers.
    SetActiveTapTimingDetailView(false);
    ShowEarlyAndLate(*_judged, showJustPerfect);
    const Scores scores = SetUpScores(*data, *scoreModel, showHighScore);
    ShowRatingAndHP(*data, showHighScore, isGradeTotal);
    co_await ShowAsync(true, token);
    co_await CountScoreAsync(scores, showHighScore, token);

    // Not awaited: the histogram grows while the judgement rows count up.
    _tapTimingView->AnimateAsync(_judged->Gaps(), token).Forget();
    const EvaluationCounts counts = GetListedCounts(_judged->GetEvaluationCounts(), showJustPerfect);
    std::vector<Task<>> rows;
    // Each row gets the same largest count, which keeps the lengths of the bars comparable.
    for (size_t i = 0; i < counts.size(); ++i)
        rows.push_back(CountJudgementAsync(i, counts[i], std::ranges::max(counts), token));
    co_await WhenAll(std::move(rows));
    co_await PlayRaiseDurationTimeAsync(*_maxCombo, scoreModel->MaxCombo(), {}, token);
    ShowRanks(*data, *scoreModel, isGradeTotal);
}

void LiveResultScoreView::ShowEarlyAndLate(const LiveModel& source, bool showJustPerfect) {
    for (const auto& object : _livePassObjects)
        object->SetActive(showJustPerfect);
    for (size_t i = Perfect; i < _fastEvaluations.size(); ++i) {
        SetInt(*_fastEvaluations[i], source.FastCounts().at(i));
        // Late touches are not stored but derived: 10 judgements with 4 early ones leave 6 late.
        SetInt(*_slowEvaluations.at(i), source.GetEvaluationCounts().at(i) - source.FastCounts().at(i));
    }
    // Must follow the loop, because it replaces the Perfect numbers just written there with the
    // captions.
    if (!showJustPerfect) // the first judgement is neither early nor late, so its row contains the captions
        for (const auto* column : {&_fastEvaluations, &_slowEvaluations})
            column->at(Perfect)->SetText(column->at(JustPerfect)->Text());
}

LiveResultScoreView::Scores LiveResultScoreView::SetUpScores(LiveResultData& data, const LiveModel& scoreModel,
                                                             bool showHighScore) {
    const auto before = [&data](ScoreViewType type) { // stored, because the live's own score replaces it
        const LiveStartInfo& live = *data.LiveStartInfo;
        // try_emplace keeps an entry that already exists, so a repeated call still returns the
        // first stored score, although GetHighScore is evaluated again.
        return data.PrevHighScores.try_emplace(type, live.Mode().GetHighScore(live, type)).first->second;
    };
    // Ends the subscription of an earlier call, whose handler would otherwise write its old scores
    // over the new ones.
    _toggleDisposable.Dispose();
    Scores scores;
    if (data.MainScoreType() == ScoreViewType::TechnicalScore) {
        _toggleButton->SetForce(ScoreViewType::TechnicalScore);
        scores = {_model->TechnicalScore(), before(ScoreViewType::TechnicalScore)};
    } else {
        _toggleButton->Initialize(_model->ShowTechnicalScore);
        // Indexed by the value of ScoreViewType, so the order here must match the enum. Building
        // both entries also stores both previous high scores.
        const std::array<Scores, 2> byType{{{scoreModel.Score(), before(ScoreViewType::Score)},
                                            {scoreModel.TechnicalScore(), before(ScoreViewType::TechnicalScore)}}};
        scores = byType.at(size_t(_toggleButton->CurrentType()));
        // The handler outlives this method and therefore holds its own copy of byType. The first
        // notification is skipped, as the initial type is shown below.
        _toggleDisposable = _toggleButton->OnChange()
                                .Skip(1)
                                .Subscribe([this, byType, showHighScore](ScoreViewType type) {
                                    ShowScores(byType.at(size_t(type)), type, showHighScore);
                                })
                                .AddTo(*this);
    }
    const ScoreViewType type = _toggleButton->CurrentType();
    // Passing the high score twice gives a gap of "+0" and hides the new record mark until the
    // count is done.
    ShowScores({scores.high, scores.high}, type, showHighScore); // starts with the previous high score
    _score->SetInt(0, type);
    _highScoreObject->SetActive(showHighScore);
    return scores;
}

void LiveResultScoreView::ShowScores(Scores scores, ScoreViewType type, bool showHighScore) {
    _scoreTitle->SetText(type == ScoreViewType::Score ? "Score" : "Technical score");
    _score->Toggle(type).SetText(ToCommaString(scores.current));
    // Equalling the high score is no record. A score of 900 after 800 shows the mark, a high score
    // of 900 and "+100"; a score of 700 leaves 800 and a negative gap.
    _newRecord->gameObject().SetActive(showHighScore && scores.high < scores.current);
    _highScore->Toggle(type).SetText(ToCommaString(std::max(scores.current, scores.high)));
    _scoreGap->Toggle(type).SetText(Signed(scores.current - scores.high));
}

void LiveResultScoreView::ShowRatingAndHP(const LiveResultData& data, bool showHighScore, bool isGradeTotal) {
    const LiveStartInfo& live = *data.LiveStartInfo;
    const ChartMaster& chart = *live.Charts.front()->Master;
    // Both lesson checks must hold to exclude a chart; one alone does not. Only the first chart of
    // the live is looked at.
    const bool isRated = data.LiveResult.ChartHighScoreRating && !(chart.Music()->IsLesson() && chart.IsVanticLesson());
    _ratingObject->SetActive(showHighScore && isRated);
    SetInt(*_musicCurrentRating, data.MusicRating());
    _musicDiffRating->SetText("(" + Signed(data.MusicRating() - data.PrevMusicRating) + ")");

    const bool showHP = live.Mode().GetTotal() && !isGradeTotal;
    _hpView->gameObject().SetActive(showHP);
    if (showHP)
        _hpView->SetData(*_model, live.Mode().GetRules(live).HP.Full);
}

Task<> LiveResultScoreView::CountScoreAsync(Scores scores, bool showHighScore, CancellationToken token) {
    const ScoreViewType type = _toggleButton->CurrentType();
    const int gap = scores.current - scores.high;
    co_await PlayRaiseDurationTimeAsync(_score->Toggle(type), scores.current, {.isGrouped = true}, token);
    // The high score and the gap move only for a new record, so the fixed "+" prefix is right for
    // every gap counted here.
    if (showHighScore && gap > 0) {
        co_await PlayOrSkipAsync(_newRecord, token);
        co_await PlayRaiseDurationTimeAsync(_highScore->Toggle(type), scores.current,
                                            {.beforeNumber = scores.high, .isGrouped = true}, token);
        co_await PlayRaiseDurationTimeAsync(_scoreGap->Toggle(type), gap, {.prefix = "+", .isGrouped = true}, token);
    }
    // Writes the final texts in any case, including those that were not counted up.
    ShowScores(scores, type, showHighScore);
}

Task<> LiveResultScoreView::CountJudgementAsync(size_t row, int count, int most, CancellationToken token) {
    constexpr int FramesPerRow = 3;
    // Staggers the rows: row 2 starts after 6 frames.
    co_await DelayFramesOrSkipAsync(FramesPerRow * int(row), token);
    // A count of 30 with a maximum of 120 fills a quarter. The lower limit of 1 avoids 0 / 0 when
    // nothing was judged.
    const float fill = float(count) / float(std::max(most, 1));
    co_await WhenAll(
        PlayRaiseDurationTimeAsync(*_evaluations.at(row), count, {}, token),
        FillTo(*_evaluationBars.at(row), fill, RaiseOptions().duration).Wait(token, WhenCanceled::CompleteQuietly));
}

void LiveResultScoreView::ShowRanks(const LiveResultData& data, const LiveModel& scoreModel, bool isGradeTotal) {
    const ClearRank clearRank = (isGradeTotal ? scoreModel : *_model).ClearRank();
    // A rank without an object shows nothing. Objects are only switched on here, so the others
    // must already be inactive.
    if (size_t(clearRank) < _clearRankObjects.size() && _clearRankObjects[size_t(clearRank)])
        _clearRankObjects[size_t(clearRank)]->SetActive(true);
    // Under rules that do not count full combos, the empty icon replaces the rank, and neither
    // combo icon is set up.
    if (!data.LiveStartInfo->Mode().GetRules(*data.LiveStartInfo).CountsFullCombo)
        return _comboRankIconEmpty->SetActive(true);
    _comboRankIcon->SetUp(GetComboRank(data), clearRank, ComboRankViewType::Rank);
    // The rank describes one live's combo, so it is hidden for the total of a grade run.
    _comboRankIcon->gameObject().SetActive(!isGradeTotal);
    _partialFullComboIcon->SetData(int(scoreModel.PartialFullCombo));
}

} // namespace Zav
