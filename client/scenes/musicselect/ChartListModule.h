#pragma once
#include "client/scenes/musicselect/MusicSelectModel.h"
#include "client/scenes/musicselect/MusicSelectViews.h"
#include "client/scenes/musicselect/SongListModule.h"
#include "client/ui/music/MusicSelectParts.h"

namespace Zav {

/// Base of the lists in which the player chooses a chart: it keeps list, selection and the host's detail window in
/// step. An initializer of a subclass calls `BeginInitialize`, creates the model, and ends with `EndInitializeAsync`.
class ChartListModule : public SongListModule<MusicSelectCarousel, MusicSelectGridView> {
  public:
    using Mode = MusicSelectMode;
    using InitializeParam = MusicSelectParam;

    /// Recalculates and shows the list.
    void OnUpdateChart() { UpdateList(ListScroll::ToSelection); }
    /// Reloads the player's state of a chart. Call `OnUpdateChart` to show it.
    void RefreshChartModel(int chartId) { _model->RefreshChart(chartId); }
    /// The selected chart, or its replacement in the current list. Null for an empty list.
    ChartPtr GetSelectedFilteredModel() const;
    void SelectChart(ChartPtr model, ListScroll scroll = ListScroll::ToSelection);
    /// Selects a random chart that the player can play, except lessons.
    void SelectRandomFilteredMusic();
    /// Clears the forced chart in the stored record.
    void ResetRecommend() { _selection->ResetAndSaveRecommend(); }
    /// Completes when the popup is open.
    Task<> ShowDetailPopupAsync(MusicMaster::Row music);

    ChartList FilteredCharts() const { return _model->CurrentFilteredData(); }

    MORE_FIELDS(SongListModule, _randomSelectButton, _scoreToggles, _clearToggles, _comboRankToggles, _subInfoToggles)

  protected:
    /// `marks` holds what the cells show, which is the same in all lists of charts.
    void BeginInitialize(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param,
                         std::shared_ptr<ChartSelectSaveData> selection, std::shared_ptr<MusicSelectSaveData> marks);
    void SetModel(std::shared_ptr<ChartListModel> model);
    /// Connects the layouts, the search and the tags to the model, and shows the list at each change.
    void SetUpTools();
    /// Repeats the search with which the player left the list. Returns false if there was none, or if it is refused.
    Task<bool> RestoreSearchAsync();
    Task<> EndInitializeAsync();

    void UpdateList(ListScroll scroll) override;
    Task<> SearchAsync(std::string keyword, std::string tag) override;
    void SelectEntry(ChartPtr entry, ListScroll scroll) override { SelectChart(std::move(entry), scroll); }
    MusicSelectDisplayMode DisplayMode() const override;
    int SelectedId() const override { return _selection->SelectedChartId; }

    /// Shows what belongs to the present layout.
    virtual void ArrangeViews() { ActivateCurrentView(); }
    /// Whether the list begins with the song that was played last.
    virtual bool IsHistory() const { return false; }
    /// Runs after the player has switched the difficulty. Returns whether it has shown the chart itself.
    virtual Task<bool> TryShowSwitchedAsync(ChartPtr) { co_return false; }

    InitializeParam _param;
    Ptr<MusicSelectWindowBase> _detailWindow;
    std::shared_ptr<ChartSelectSaveData> _selection;
    std::shared_ptr<IMusicSelectModel> _model;
    std::shared_ptr<ChartListModel> _listModel; ///< the same object as `_model`; null for a fixed selection

    Ptr<Button> _randomSelectButton;
    Ptr<ScoreToggles> _scoreToggles;
    Ptr<ClearToggles> _clearToggles;
    Ptr<ComboRankToggles> _comboRankToggles;
    Ptr<SubInfoToggles> _subInfoToggles;

  private:
    /// Opens the story or tour that unlocks a song. Returns false when there is no screen for it.
    static bool TryLoadUnlockPlace(const MusicUnlockInfo& unlock);
    void SetUpDetailWindow();
    Task<> SwitchDifficultyAsync(ChartDifficulty difficulty);

    bool _isChangingModel = false; ///< suppresses redraws until the change is complete
};

} // namespace Zav
