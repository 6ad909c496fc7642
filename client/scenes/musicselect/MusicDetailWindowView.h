#pragma once
#include "client/data/music/ChartModel.h"
#include "client/ui/music/MusicSelectParts.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class ChartDifficultySelector;
class ClearRankIcon;
class ClickableTimeLimitedPrimaryButton;
class LoopText;
class MusicDetailFavoriteButton;
class MusicJacketAndTrendView;
class PartialFullComboIcon;
class RankIcon;
class ScoreText;

/// Base of the panels with the selected song. They only publish button presses; their host handles them.
///
/// The streams publish the selected chart, and nothing before the first selection.
class MusicDetailWindowBase : public MusicSelectWindowBase {
  public:
    using ChartStream = Stream<std::shared_ptr<ChartModel>>;

    /// Determines the displayed score; null for the normal one.
    Ptr<ScoreViewTypeContainer> ScoreViewType;
    /// Treats every song as owned, for screens with a fixed song.
    bool IsForceTemporarilyOwn = false;

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
    ChartStream OnDecide() const { return ChartsOf(_decideButton->OnClick()); }
    /// Fires for the button that replaces "decide" while the song is not owned.
    ChartStream OnPushBuyButton() const { return ChartsOf(_buyButton->OnClick()); }

    DECLARE_FIELDS

  protected:
    /// Publishes the selected chart at each click, and adds a sound.
    ChartStream ChartsOf(const Stream<>& clicks) const;
    bool IsOwned() const { return IsForceTemporarilyOwn || _currentModel->IsMusicOwned(); }

    Ptr<MusicJacketAndTrendView> _jacket;
    Ptr<Button> _decideButton; ///< shown and hidden through its parent
    Ptr<Button> _buyButton;
    Ptr<GameObject> _decideButtonText;
    std::shared_ptr<ChartModel> _currentModel;

  private:
    Ptr<LoopText> _musicName, _unitName;
    Ptr<MusicCategoryLabel> _musicCategoryLabel;
    Ptr<Label> _bpm, _buyText, _musicLockedText;
    Ptr<GameObject> _unlockText; ///< replaces `_buyText` for a song that cannot be bought
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

/// The panel for single-player lives: the song, its difficulties, the player's records and the music video switch.
class MusicDetailWindowView : public MusicDetailWindowBase {
  public:
    static constexpr std::string_view TemplatePath = "scenes/musicselect/parts/MusicDetailWindow";
    static constexpr int MovieSelectTicketId = 9940;

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
    void UpdateMovieMode();
    void SetMovieModeButtonActive(bool isActive);
    /// For lists without the highest difficulty. Call before a chart is shown.
    void HideVantic();
    Task<> SetScoreRankingButtonViewAsync();

    Stream<ChartDifficulty> OnChangeDifficulty() const;
    const Event<>& OnPushAchieveButton() const { return _achieveButton->OnClick(); }
    const Event<>& OnPushRankingButton() const { return _scoreRankingButton->OnClick(); }
    ChartStream OnPushInfoButton() const { return ChartsOf(_infoButton->OnClick()); }
    const Stream<>& OnUpdateFavorite() const;
    /// Fires for the button that plays a temporarily unlocked chart.
    ChartStream OnClickTimeLimitedDecideButton() const;
    /// Publishes the selected chart when its time has expired.
    ChartStream OnTimeLimitReached() const;

    void Awake() override;

    MORE_FIELDS(MusicDetailWindowBase, _scoreRankIcon, _comboRankIcon, _clearRankIcon, _partialFullComboIcon,
                _bestScore, _bestCombo, _difficultyLockedText, _favoriteButton, _achieveButton, _infoButton,
                _scoreRankingButton, _movieModeButton, _difficultySelector, _timeLimitedDecideButton, _comboCountPanel,
                _lessonHideObject, _movieOnObject, _movieOffObject, _lockedDecideText, _disableInFirstTutorial)

  private:
    void ShowRecord();
    void ShowDecideButtons();
    Task<> ToggleMovieModeAsync();

    Ptr<RankIcon> _scoreRankIcon, _comboRankIcon;
    Ptr<ClearRankIcon> _clearRankIcon;
    Ptr<PartialFullComboIcon> _partialFullComboIcon;
    Ptr<ScoreText> _bestScore;
    Ptr<Label> _bestCombo, _difficultyLockedText;
    Ptr<MusicDetailFavoriteButton> _favoriteButton;
    Ptr<Button> _achieveButton, _infoButton, _scoreRankingButton, _movieModeButton;
    Ptr<ChartDifficultySelector> _difficultySelector;
    Ptr<ClickableTimeLimitedPrimaryButton> _timeLimitedDecideButton;
    Ptr<GameObject> _comboCountPanel, _lessonHideObject, _movieOnObject, _movieOffObject;
    Ptr<GameObject> _lockedDecideText; ///< replaces `_decideButtonText` while a ticket is needed
    std::vector<Ptr<GameObject>> _disableInFirstTutorial;
    bool _isMovieModeButtonActive = true;
};

} // namespace Zav
