#pragma once
#include "client/data/music/ChartModel.h"
#include "client/ui/music/MusicSelectParts.h"
#include "framework/AutoCancellationTokenSource.h"

// The panel that shows the selected chart of a song list. It only reports presses; its host acts on them.
namespace Zav {

class ChartDifficultySelector;
class ClearRankIcon;
class ClickableTimeLimitedPrimaryButton;
class LoopText;
class PartialFullComboIcon;
class RankIcon;
class ScoreText;

/// The heart of a song, which opens the lists of favourites.
class MusicDetailFavoriteButton : public Component {
  public:
    void SetData(int musicId);
    /// The player's favourites have changed.
    const Stream<Unit>& OnUpdate() const { return _onUpdate; }

    void Awake() override;

    FIELDS(own(_button))

  private:
    Ptr<MusicSelectToggleButton> _button;
    int _musicId = 0;
    Subject<> _onUpdate;
};

/// The song's half of the window, with the buttons to play or to get it.
class MusicDetailWindowBase : public MusicSelectWindowBase {
  public:
    using ChartStream = Stream<std::shared_ptr<ChartModel>>;

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
    ChartStream OnDecide() const { return WithChart(*_decideButton); }
    ChartStream OnPushBuyButton() const { return WithChart(*_buyButton); }

    Ptr<ScoreViewTypeContainer> ScoreViewType; ///< set by the host
    bool IsForceTemporarilyOwn = false;        ///< the song counts as owned on this screen

    DECLARE_FIELDS

  protected:
    /// The presses of a button, each with a sound and the current chart.
    ChartStream WithChart(const Button& button) const;
    bool IsOwned() const { return IsForceTemporarilyOwn || _currentModel->IsMusicOwned(); }

    std::shared_ptr<ChartModel> _currentModel;
    Ptr<Button> _decideButton; ///< shown and hidden through its parent
    Ptr<GameObject> _decideButtonText;

  private:
    Ptr<Graphic> _jacket;
    Ptr<LoopText> _musicName, _unitName;
    Ptr<MusicCategoryLabel> _musicCategoryLabel;
    Ptr<Label> _bpm, _buyText, _musicLockedText;
    Ptr<Button> _buyButton;
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

/// The whole window of a solo live: the song, its difficulties, and the player's records.
class MusicDetailWindowView : public MusicDetailWindowBase {
  public:
    static constexpr std::string_view MadeFrom = "scenes/musicselect/parts/MusicDetailWindow";

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;

    Stream<ChartDifficulty> OnChangeDifficulty() const;
    ChartStream OnPushAchieveButton() const { return WithChart(*_achieveButton); }
    ChartStream OnPushInfoButton() const { return WithChart(*_infoButton); }
    ChartStream OnPushRankingButton() const { return WithChart(*_scoreRankingButton); }
    const Stream<Unit>& OnUpdateFavorite() const { return _favoriteButton->OnUpdate(); }
    /// The decide button of a chart that is unlocked for a limited time.
    ChartStream OnClickTimeLimitedDecideButton() const;
    ChartStream OnTimeLimitReached() const;

    MORE_FIELDS(MusicDetailWindowBase, _scoreRankIcon, _comboRankIcon, _clearRankIcon, optional(_partialFullComboIcon),
                _bestScore, _bestCombo, _comboCountPanel, _favoriteButton, _achieveButton, _infoButton,
                _scoreRankingButton, _difficultySelector, _timeLimitedDecideButton, _unlockButtonText,
                _difficultyLockedText, _lessonHideObject, _disableInFirstTutorial)

  private:
    void ShowRecords();
    void ShowDecideButtons();

    Ptr<RankIcon> _scoreRankIcon, _comboRankIcon;
    Ptr<ClearRankIcon> _clearRankIcon;
    Ptr<PartialFullComboIcon> _partialFullComboIcon;
    Ptr<ScoreText> _bestScore;
    Ptr<Label> _bestCombo, _difficultyLockedText;
    Ptr<GameObject> _comboCountPanel, _lessonHideObject, _unlockButtonText;
    Ptr<MusicDetailFavoriteButton> _favoriteButton;
    Ptr<Button> _achieveButton, _infoButton, _scoreRankingButton;
    Ptr<ChartDifficultySelector> _difficultySelector;
    Ptr<ClickableTimeLimitedPrimaryButton> _timeLimitedDecideButton;
    std::vector<Ptr<GameObject>> _disableInFirstTutorial;
};

} // namespace Zav
