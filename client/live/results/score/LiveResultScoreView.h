#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "engine/ui/controls/Button.h"
#include "shared/live/Enums.h"

namespace Zav {

class LiveModel;
class PartialFullComboIcon;
class RankIcon;
class ScoreText;
class ScoreToggleButton;

/// The remaining HP of a grade run.
class LiveResultScoreHPView : public Component {
  public:
    void SetData(const LiveModel& model, int maxHP);

    FIELDS(_gauge, _gaugeSprites, _overflowGauge, _currentValue, _maxValue)

  private:
    static constexpr float MaxSize = 222;

    Ptr<Image> _gauge;
    std::vector<std::shared_ptr<Sprite>> _gaugeSprites; ///< for low HP, and for normal HP
    Ptr<RectTransform> _overflowGauge;                  ///< for HP above the maximum
    Ptr<Label> _currentValue, _maxValue;
};

/// A histogram of how early or late the player's touches were.
class LiveResultTapTimingView : public Component {
  public:
    /// Returns the number of values between each two consecutive borders. A value on a border belongs to the lower bin.
    static std::vector<int> CountBins(const std::vector<float>& values, const std::vector<float>& borders);

    /// `gaps` are in seconds, positive for early touches. Shows nothing if no value is within the range.
    Task<> AnimateAsync(std::vector<float> gaps, CancellationToken token);

    FIELDS(copied(_lineBase), _lineSeparators, _percentTexts, _percentSeparators)

  private:
    static constexpr float AnimationDuration = 0.3f;

    /// Calls `show` with the progress, and with 1 at the end even when cancelled.
    Task<> GrowAsync(int delayFrames, std::function<void(float)> show, CancellationToken token);

    Ptr<RectTransform> _lineBase;
    std::vector<Ptr<RectTransform>> _lines; ///< copies of the base, one per bin
    std::vector<Ptr<Label>> _percentTexts;
    std::vector<float> _lineSeparators, _percentSeparators; ///< the borders of the bins, ascending
};

/// The score panel: score and high score, judgements, combo and timing.
class LiveResultScoreView : public LiveResultAnimationPanelBase {
  public:
    void Awake() override;

    // Counts everything up. Cancellation jumps to the final values.
    Task<> AnimateAsync(std::shared_ptr<LiveResultData> data, bool showHighScore, CancellationToken token);
    /// `totalModel` contains the totals of the grade run so far. With `isGradeTotal` the judgements are taken from it
    /// too.
    Task<> AnimateAsync(std::shared_ptr<LiveResultData> data, bool showHighScore, std::shared_ptr<LiveModel> totalModel,
                        bool isGradeTotal, CancellationToken token);

    /// Switches between the histogram and the counts of early and late touches.
    void SetActiveTapTimingDetailView(bool isActive);
    bool IsUpdateHighScore() const { return _newRecord->gameObject().IsActive(); }

    MORE_FIELDS(LiveResultAnimationPanelBase, _scoreTitle, _score, _highScore, _scoreGap, _highScoreObject,
                _ratingObject, _newRecord, _toggleButton, _musicCurrentRating, _musicDiffRating, _hpView, _evaluations,
                _fastEvaluations, _slowEvaluations, _evaluationBars, _livePassObjects, _toggleDetailButton,
                _tapTimingView, _tapTimingDetailView, _maxCombo, _clearRankObjects, _comboRankIcon, _comboRankIconEmpty,
                _partialFullComboIcon)

  private:
    struct Scores {
        int current = 0, high = 0;
    };

    void ToggleDetail();
    void ShowEarlyAndLate(const LiveModel& source, bool showJustPerfect);
    /// Returns the scores for the initial score type, and updates the view when the type changes.
    Scores SetUpScores(LiveResultData& data, const LiveModel& scoreModel, bool showHighScore);
    void ShowScores(Scores scores, ScoreViewType type, bool showHighScore);
    void ShowRatingAndHP(const LiveResultData& data, bool showHighScore, bool isGradeTotal);
    Task<> CountScoreAsync(Scores scores, bool showHighScore, CancellationToken token);
    Task<> CountJudgementAsync(size_t row, int count, int most, CancellationToken token);
    void ShowRanks(const LiveResultData& data, const LiveModel& scoreModel, bool isGradeTotal);

    Ptr<Label> _scoreTitle;
    Ptr<ScoreText> _score, _highScore, _scoreGap;
    Ptr<GameObject> _highScoreObject, _ratingObject;
    Ptr<Animation> _newRecord;
    Ptr<ScoreToggleButton> _toggleButton;
    Ptr<Label> _musicCurrentRating, _musicDiffRating;
    Ptr<LiveResultScoreHPView> _hpView;

    // By judgement:
    std::vector<Ptr<Label>> _evaluations, _fastEvaluations, _slowEvaluations;
    std::vector<Ptr<Image>> _evaluationBars;
    std::vector<Ptr<GameObject>> _livePassObjects; ///< the row for just-perfect judgements

    Ptr<Button> _toggleDetailButton;
    Ptr<LiveResultTapTimingView> _tapTimingView, _tapTimingDetailView;

    Ptr<Label> _maxCombo;
    std::vector<Ptr<GameObject>> _clearRankObjects; ///< by clear rank
    Ptr<RankIcon> _comboRankIcon;
    Ptr<GameObject> _comboRankIconEmpty;
    Ptr<PartialFullComboIcon> _partialFullComboIcon;

    std::shared_ptr<LiveModel> _model, _judged; ///< the live, and whose judgements are shown
    Disposable _toggleDisposable;
    bool _isDetailShown = false, _wasDetailAnimated = false;
};

} // namespace Zav
