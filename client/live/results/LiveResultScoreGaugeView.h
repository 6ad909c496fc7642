#pragma once
#include "client/live/stage/views/ScoreViewBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// The score of a live, counted up over its gauge.
class LiveResultScoreGaugeView : public ScoreViewBase {
  public:
    /// Everything stands at 0. The technical score is only shown where there is one.
    void Initialize(const LiveStartInfo& startInfo, bool showTechnicalScore);
    /// Completes with the final values shown, even when cancelled.
    Task<> AnimateAsync(int score, int targetScore, std::optional<int> technicalScore, CancellationToken token = {});

    MORE_FIELDS(ScoreViewBase, _animationDuration, _scoreText, _scoreTitleText, _technicalScoreText,
                _technicalScoreTitleText, _gauge)

  private:
    void Show(int score, int technicalScore, float gauge);

    float _animationDuration = 0.6f; ///< in seconds
    Ptr<Label> _scoreText, _scoreTitleText, _technicalScoreText, _technicalScoreTitleText;
    Ptr<Image> _gauge;
};

} // namespace Zav
