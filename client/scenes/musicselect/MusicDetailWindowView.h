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

/// Base of the panels that show the selected song. They report presses; their host decides what these do.
///
/// The streams of presses carry the selected chart, and are silent before the first selection.
class MusicDetailWindowBase : public MusicSelectWindowBase {
  public:
    using ChartStream = Stream<std::shared_ptr<ChartModel>>;

    /// Says which score to show; without it, the ordinary one.
    Ptr<ScoreViewTypeContainer> ScoreViewType;
    /// Treats every song as owned, for screens that prescribe the song.
    bool IsForceTemporarilyOwn = false;

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
    ChartStream OnDecide() const { return ChartsOf(_decideButton->OnClick()); }
    /// Presses of the button that stands in for "decide" while the song is not owned.
    ChartStream OnPushBuyButton() const { return ChartsOf(_buyButton->OnClick()); }

    DECLARE_FIELDS

  protected:
    /// The selected chart at each click, with a sound.
    ChartStream ChartsOf(const Stream<>& clicks) const;
    bool IsOwned() const { return IsForceTemporarilyOwn || _currentModel->IsMusicOwned(); }

    Ptr<MusicJacketAndTrendView> _jacket;
    Ptr<Button> _decideButton; ///< shown and hidden through its parent
    Ptr<GameObject> _decideButtonText;
    std::shared_ptr<ChartModel> _currentModel;

  private:
    Ptr<LoopText> _musicName, _unitName;
    Ptr<MusicCategoryLabel> _musicCategoryLabel;
    Ptr<Button> _buyButton;
    Ptr<Label> _bpm, _buyText, _musicLockedText;
    Ptr<GameObject> _unlockText; ///< replaces `_buyText` for a song that is earned
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

/// The panel of a solo live: the song, its difficulties, the player's records and the music video switch.
class MusicDetailWindowView : public MusicDetailWindowBase {
  public:
    static constexpr std::string_view MadeFrom = "scenes/musicselect/parts/MusicDetailWindow";
    static constexpr int MovieSelectTicketId = 9940;

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
    void UpdateMovieMode();
    void SetMovieModeButtonActive(bool isActive);
    Task<> SetScoreRankingButtonViewAsync();

    Stream<ChartDifficulty> OnChangeDifficulty() const;
    const Event<>& OnPushAchieveButton() const { return _achieveButton->OnClick(); }
    const Event<>& OnPushRankingButton() const { return _scoreRankingButton->OnClick(); }
    ChartStream OnPushInfoButton() const { return ChartsOf(_infoButton->OnClick()); }
    const Stream<>& OnUpdateFavorite() const;
    /// Presses of the button that plays a chart which is unlocked for a time.
    ChartStream OnClickTimeLimitedDecideButton() const;
    /// The selected chart, when its time has run out.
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
