#pragma once
#include "client/scenes/musicselect/MusicDetailWindowView.h"

namespace Zav {

class DifficultyLabel;
class MultiTicker;

/// The player's best score on a chart.
class MultiMusicSelectScoreRankCell : public Component {
  public:
    /// `model` may be null.
    void SetData(const ChartModel* model, Shared::ScoreViewType scoreViewType);

    FIELDS(_rankIcon, _text)

  private:
    Ptr<RankIcon> _rankIcon;
    Ptr<ScoreText> _text;
};

/// The player's longest combo on a chart, or the mark of a full combo.
class MultiMusicSelectComboRankCell : public Component {
  public:
    /// `model` may be null.
    void SetData(const ChartModel* model);

    FIELDS(_rankIcon, _text, _clearRankObjects)

  private:
    Ptr<RankIcon> _rankIcon;
    Ptr<Label> _text;
    std::vector<Ptr<GameObject>> _clearRankObjects; ///< by clear rank; entries may be null
};

/// The name and the level of a chart.
class MultiMusicSelectDifficultyCell : public Component {
  public:
    void SetData(int difficulty, const std::string& levelText);

    FIELDS(_difficultyLabel, _text)

  private:
    Ptr<DifficultyLabel> _difficultyLabel;
    Ptr<Label> _text;
};

/// The panel with the selected song in a room: the player's records on all its charts, and the three ways to choose.
class MultiMusicSelectWindowView : public MusicDetailWindowBase {
  public:
    void OnSelectChart(std::shared_ptr<ChartModel> model) override;

    /// Whether the player's choice was sent.
    bool IsSelected = false;
    /// Locks the panel.
    void SetSelected();
    /// Unlocks it for another choice.
    void Reopen();
    /// Asks the player to wait for the others.
    void ShowWaitMessage();
    /// For good.
    void HideWaitMessage();
    void SetDelegationInteractable(bool value) { _delegationButton->SetInteractable(value); }

    const Event<>& OnDecideDelegation() const { return _delegationButton->OnClick(); }
    const Event<>& OnDecideRandom() const { return _randomButton->OnClick(); }

    void Awake() override;

    MORE_FIELDS(MusicDetailWindowBase, _randomButton, _delegationButton, _awaitingTicker, _scoreCells, _comboCells,
                _difficultyCells)

  private:
    Ptr<Button> _randomButton, _delegationButton;
    std::vector<Ptr<Button>> _lockedButtons;
    Ptr<MultiTicker> _awaitingTicker;
    // By difficulty, with a null for none.
    std::vector<Ptr<MultiMusicSelectScoreRankCell>> _scoreCells;
    std::vector<Ptr<MultiMusicSelectComboRankCell>> _comboCells;
    std::vector<Ptr<MultiMusicSelectDifficultyCell>> _difficultyCells;
};

} // namespace Zav
