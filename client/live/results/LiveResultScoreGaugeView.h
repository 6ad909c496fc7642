#pragma once
#include "client/live/stage/views/ScoreViewBase.h"
#include "client/ui/controls/RankIcon.h"
#include "engine/animation/Animation.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

struct LiveResultData;

/// The score of a live, counted up over its gauge.
class LiveResultScoreGaugeView : public ScoreViewBase {
  public:
    /// Sets all values to 0.
    void Initialize(const LiveStartInfo& startInfo);
    /// Shows the score, except in a championship, which has none.
    void ShowScore();
    /// Hides the technical score when there is none.
    void ShowTechnicalScore(std::optional<int> technicalScore);
    /// Completes with the final values, even when cancelled.
    Task<> AnimateAsync(int score, int targetScore, std::optional<int> technicalScore, CancellationToken token = {});
    /// Counts up the room's score, or the player's in a single-player live.
    Task<> AnimateAsync(const LiveResultData& data, CancellationToken token = {});

    MORE_FIELDS(ScoreViewBase, _animationDuration, _scoreText, _scoreTitleText, _technicalScoreText,
                _technicalScoreTitleText, _gauge)

  private:
    void Show(int score, int technicalScore, float gauge);

    float _animationDuration = 0.6f; ///< seconds
    Ptr<Label> _scoreText, _scoreTitleText, _technicalScoreText, _technicalScoreTitleText;
    Ptr<Image> _gauge;
};

/// An overlay that reveals the score rank and then fades out. A tap skips ahead.
class LiveResultBigScoreRankView : public Component {
  public:
    void Initialize(std::shared_ptr<LiveResultData> data, RankIcon::Sprites multiScoreRankSprites,
                    RankIcon::Sprites technicalScoreRankSprites);
    /// Completes when the overlay is hidden again.
    Task<> OpenAsync();
    void ShowScoreRank(const LiveResultData& data, ScoreViewType scoreViewType, bool isMulti, bool isGradeTotal);

    FIELDS(_panelGauge, _scoreRankIcon, _scoreRankParticle, own(_panelCanvasGroup), _skipAnimationButton,
           _openPanelAnimation, _rankIconAnimation)

  private:
    static constexpr int GaugeUpDelayMillisecond = 150, RankIconSeDelayMillisecond = 100,
                         PanelCloseDelayMillisecond = 800;
    static constexpr float PanelFadeOutsecond = 0.2f;

    Task<> CountUpAsync(CancellationToken skip);

    Ptr<LiveResultScoreGaugeView> _panelGauge;
    Ptr<RankIcon> _scoreRankIcon;
    Ptr<GameObject> _scoreRankParticle;
    Ptr<CanvasGroup> _panelCanvasGroup;
    Ptr<Button> _skipAnimationButton;
    Ptr<Animation> _openPanelAnimation, _rankIconAnimation;

    RankIcon::Sprites _multiScoreRankSprites, _technicalScoreRankSprites;
    std::shared_ptr<LiveResultData> _data;
    Zarodor::AutoCancellationTokenSource _animationCts;
};

} // namespace Zav
