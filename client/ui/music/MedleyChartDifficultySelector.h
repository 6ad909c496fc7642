#pragma once
#include "client/data/music/DifficultySelectModel.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/music/ChartDifficultySelector.h"
#include "client/ui/music/ClearInfoView.h"
#include "client/ui/music/MedleyChartView.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// Selects the difficulties of a medley, for all songs at once or for each song. Can also be used for a single song.
class MedleyChartDifficultySelector : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/MedleyChartDifficultySelector";

    /// `models` must not be empty. `isForceShow` also shows songs that are not available yet. Completes at once.
    Task<> InitializeAsync(std::vector<std::shared_ptr<DifficultySelectModel>> models, bool isForceShow);
    /// The selected charts of all songs.
    std::vector<std::shared_ptr<ChartModel>> CurrentSelectModels() const;
    /// Ignores all taps until `EnableChange` or the next `InitializeAsync`.
    void DisableChange();
    void EnableChange();

    void Awake() override;

    FIELDS(many(4, _chartViews), _toggleModeButtons, _allModePanel, _singleModePanel, _musicName, _stars,
           _clearInfoView, _selector)

  private:
    bool AcceptsTaps() const { return !_isDisabled && !_models.empty(); }
    void SelectSong(size_t index);
    void ChangeAllSongs(ChartDifficulty difficulty);
    void ChangeCurrentSong(ChartDifficulty difficulty);
    void UpdateView();
    void ShowAllSongs();
    void ShowCurrentSong();

    std::vector<Ptr<MedleyChartView>> _chartViews;
    std::vector<Ptr<Button>> _toggleModeButtons;
    Ptr<GameObject> _allModePanel, _singleModePanel;
    Ptr<LoopText> _musicName;
    Ptr<ClearRankStarsIcon> _stars;
    Ptr<ClearInfoView> _clearInfoView;
    Ptr<ChartDifficultySelector> _selector;

    std::vector<std::shared_ptr<DifficultySelectModel>> _models;
    size_t _current = 0; ///< the song whose difficulty is being selected
    bool _isAllMode = false, _isForceShow = false, _isDisabled = false;
    Zarodor::AutoCancellationTokenSource _previewCanceller{*this}, _musicNameLoopTextCanceller{*this};
};

} // namespace Zav
