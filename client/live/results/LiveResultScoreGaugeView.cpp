#include "client/live/results/LiveResultScoreGaugeView.h"

#include "framework/extensions/PlaybackExtensions.h"
#include "shared/live/LiveCalculator.h"

COMPONENT(Zav::LiveResultScoreGaugeView)

namespace Zav {

void LiveResultScoreGaugeView::Initialize(const LiveStartInfo& startInfo, bool showTechnicalScore) {
    ScoreViewBase::Initialize(startInfo, _scoreText->gameObject());
    _scoreTitleText->gameObject().SetActive(!_isChampionship);
    _technicalScoreText->gameObject().SetActive(showTechnicalScore);
    _technicalScoreTitleText->gameObject().SetActive(showTechnicalScore);
    Show(0, 0, 0);
}

void LiveResultScoreGaugeView::Show(int score, int technicalScore, float gauge) {
    _scoreText->SetText(Format("{0:#,##0}", score));
    _technicalScoreText->SetText(Format("{0:#,##0}", technicalScore));
    _gauge->SetFillAmount(gauge);
}

Task<> LiveResultScoreGaugeView::AnimateAsync(int score, int targetScore, std::optional<int> technicalScore,
                                              CancellationToken token) {
    const int technical = technicalScore.value_or(0);
    const float gauge =
        _isChampionship ? GetTechnicalGaugeValue(technical) : LiveCalculator::GetGaugeValue(score, targetScore);
    const auto show = [=, this](float part) {
        if (IsAlive())
            Show(Truncate(score * double(part)), Truncate(technical * double(part)), gauge * part);
    };
    co_await Zarodor::Helpers::UniTaskHelper::SetIntervalAsync(_animationDuration, show, std::move(token));
    show(1);
}

} // namespace Zav
