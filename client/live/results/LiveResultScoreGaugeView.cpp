/*
 * Counts a live's scores up from 0 together with a gauge, both on the result screen and inside an
 * overlay that reveals the rank. The overlay holds a gauge view of its own and drives it with the
 * same result data. It must be initialized before it is opened. One cancellation source carries
 * the taps: the first one cuts the count short, and the next one closes the panel early.
 */
#include "client/live/results/LiveResultScoreGaugeView.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/sound/CountingSound.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/ResultRank.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::LiveResultScoreGaugeView)
COMPONENT(Zav::LiveResultBigScoreRankView)

namespace Zav {

void LiveResultScoreGaugeView::Initialize(const LiveStartInfo& startInfo) {
    ScoreViewBase::Initialize(startInfo, _scoreText->gameObject());
    // After the swap the technical score's pointers lead to the large labels, so the other methods
    // need no special case for the position. The title is copied first, while the pointers still
    // lead to their own labels. Run this once per view: a second call in a championship would swap
    // them back.
    if (_isChampionship) { // the only score stands in the large place
        _scoreTitleText->SetText(_technicalScoreTitleText->Text());
        std::swap(_scoreTitleText, _technicalScoreTitleText);
        std::swap(_scoreText, _technicalScoreText);
    }
    Show(0, 0, 0);
}

// In a championship `_scoreText` is the small label by now, and it is this one that disappears.
void LiveResultScoreGaugeView::ShowScore() {
    _scoreTitleText->gameObject().SetActive(!_isChampionship);
    _scoreText->gameObject().SetActive(!_isChampionship);
}

void LiveResultScoreGaugeView::ShowTechnicalScore(std::optional<int> technicalScore) {
    _technicalScoreText->gameObject().SetActive(technicalScore.has_value());
    _technicalScoreTitleText->gameObject().SetActive(technicalScore.has_value());
}

void LiveResultScoreGaugeView::Show(int score, int technicalScore, float gauge) {
    _scoreText->SetText(ToCommaString(score));
    _technicalScoreText->SetText(ToCommaString(technicalScore));
    _gauge->SetFillAmount(gauge);
}

Task<> LiveResultScoreGaugeView::AnimateAsync(int score, int targetScore, std::optional<int> technicalScore,
                                              CancellationToken token) {
    const int technical = technicalScore.value_or(0);
    // A championship fills the gauge by the technical score alone, and the target score is not
    // used.
    const float gauge =
        _isChampionship ? GetTechnicalGaugeValue(technical) : LiveCalculator::GetGaugeValue(score, targetScore);
    // Each value is scaled from its final amount and not added up step by step, so no rounding
    // errors collect. Halfway through, 1,234,567 shows as 617,283 and a gauge of 0.8 as 0.4. The
    // view can be destroyed while the interval still runs, hence the check.
    const auto show = [=, this](float part) {
        if (IsAlive())
            Show(Truncate(score * double(part)), Truncate(technical * double(part)), gauge * part);
    };
    co_await Zarodor::Helpers::UniTaskHelper::SetIntervalAsync(_animationDuration, show, std::move(token));
    // Sets the exact final values, whether the interval ran to its end or was cut short.
    show(1);
}

// In a room, score and target both come from the shared data, so that they belong together. The
// technical score is the player's own in either case.
Task<> LiveResultScoreGaugeView::AnimateAsync(const LiveResultData& data, CancellationToken token) {
    const auto& room = data.MultiScore;
    return AnimateAsync(room ? room->Total() : data.LiveModel->Score(),
                        room ? room->TargetScore : data.LiveModel->TargetScore, data.ShownTechnicalScore(),
                        std::move(token));
}

void LiveResultBigScoreRankView::Initialize(std::shared_ptr<LiveResultData> data,
                                            RankIcon::Sprites multiScoreRankSprites,
                                            RankIcon::Sprites technicalScoreRankSprites) {
    _data = std::move(data);
    _multiScoreRankSprites = std::move(multiScoreRankSprites);
    _technicalScoreRankSprites = std::move(technicalScoreRankSprites);
    _skipAnimationButton->OnClick().Subscribe([this] { _animationCts.Cancel(); });
    _panelGauge->Initialize(*_data->LiveStartInfo);
    _panelGauge->ShowScore();
    _panelGauge->ShowTechnicalScore(_data->ShownTechnicalScore());
}

void LiveResultBigScoreRankView::ShowScoreRank(const LiveResultData& data, ScoreViewType scoreViewType, bool isMulti,
                                               bool isGradeTotal) {
    ResultRank{*_scoreRankIcon, *_scoreRankParticle, _multiScoreRankSprites, _technicalScoreRankSprites}.Show(
        data, scoreViewType, isMulti, isGradeTotal);
}

Task<> LiveResultBigScoreRankView::CountUpAsync(CancellationToken skip) {
    // Lives until the end of the method, so the sound covers the short delay and the count, and
    // also ends when a tap or an exception cuts them short.
    const Disposing sound(PlayCountingSound());
    co_await DelayOrSkipAsync(GaugeUpDelayMillisecond, skip);
    co_await _panelGauge->AnimateAsync(*_data, skip);
}

// Without a tap and with the default duration this takes 150 + 600 + 100 + 800 + 200 = 1850 ms:
// delay, count, pause before the sound, rank on display, fade.
Task<> LiveResultBigScoreRankView::OpenAsync() {
    gameObject().SetActive(true);
    AndroidBackKey::RegisterClickCallbackWhileShown(_skipAnimationButton);
    const Disposing hide(Disposable([this] { // in any case, because the overlay covers the buttons
        if (IsAlive())
            gameObject().SetActive(false);
    }));
    CancellationToken skip = _animationCts.Token();
    co_await CountUpAsync(skip);
    ShowScoreRank(*_data, _data->MainScoreType(), _data->MultiScore != nullptr, _data->IsGradeTotal());

    co_await DelayOrSkipAsync(RankIconSeDelayMillisecond, skip);
    // A tap during the count or the pause leads here. The panel and icon animations jump to their
    // ends, since they would otherwise lag behind the finished score, and the sound is left out.
    // The cancelled token would also end the waits below at once, so a new one is taken.
    if (skip.IsCanceled()) {
        FastForwardAndStop(*_openPanelAnimation);
        FastForwardAndStop(*_rankIconAnimation);
        skip = _animationCts.Token(); // the rank stays until another tap
    } else {
        SoundPlayer::SE().Play(OutgameSE::BingoOpenBall);
    }
    co_await DelayOrSkipAsync(PanelCloseDelayMillisecond, skip);
    // A tap during the fade ends it without an exception, and `hide` then switches the overlay
    // off.
    co_await FadeTo(*_panelCanvasGroup, 0, PanelFadeOutsecond).Wait(skip, WhenCanceled::StopQuietly);
}

} // namespace Zav
