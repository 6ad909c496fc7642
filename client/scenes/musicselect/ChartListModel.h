#pragma once
#include "client/data/music/MusicSelectSaveData.h"
#include "client/scenes/musicselect/MusicFolderModel.h"
#include "client/scenes/musicselect/MusicSearch.h"
#include "client/ui/sortfilter/SortFilterModel.h"

namespace Zav {

/// Determines which charts a song list shows, and which one is selected.
class IMusicSelectModel {
  public:
    virtual ~IMusicSelectModel() = default;

    virtual ChartList CurrentFilteredData() const = 0;
    virtual const ChartList& AllData() const = 0;
    /// May be null, or a chart that the filter hides.
    virtual ChartPtr GetSelectedChartModel() const = 0;
    virtual void Select(ChartPtr chart) = 0;
    /// Selects that difficulty of the selected song. Returns false, and changes nothing, when it cannot be shown.
    virtual bool SwitchChartDifficulty(ChartDifficulty difficulty) = 0;

    /// Reloads the model of a chart from the player's state.
    virtual void RefreshChart(int chartId) = 0;
    /// Call after changes outside the model, such as to favourites or owned songs.
    virtual void Invalidate() {}
};

/// Base of the lists of charts that can be sorted, filtered and searched. They normally show one difficulty of each
/// song. Their choice of charts is up to the subclass.
class ChartListModel : public SortFilterModel<ChartPtr>, public IMusicSelectModel, public MusicSearch {
  public:
    ChartList CurrentFilteredData() const override = 0;
    const ChartList& AllData() const override { return _charts; }
    ChartPtr GetSelectedChartModel() const override;
    void Select(ChartPtr chart) override;
    void RefreshChart(int chartId) override;
    void Invalidate() override = 0;

    /// The same song at another difficulty; null when the list has no such chart.
    ChartPtr ReplaceChartModel(const ChartModel& model, ChartDifficulty difficulty) const;
    ChartDifficulty Difficulty() const { return _selection->GetDifficulty(_isMedley); }
    MusicSortType SortType() const { return MusicSortType(CurrentSetting().SortType()); }

    MusicSelectDisplayMode DisplayMode() const { return _selection->DisplayMode; }
    /// Saved with the next save of the record.
    void ToggleDisplayMode(int index) { _selection->DisplayMode = MusicSelectDisplayMode(index); }
    void UpdateScoreViewType(ScoreViewType type);

    /// The effective selection of a filter group. If the stored setting lacks the group, it is reset first.
    FilterSelection TryGetCurrentFilterValues(int index);
    /// Applies a setting that the player chose, as far as it fits the list, and returns what was applied.
    virtual SortFilterSetting UpdateSortFilterSetting(const SortFilterSetting& newSortFilterSetting);
    virtual void ResetAll();

  protected:
    ChartListModel(std::shared_ptr<ChartSelectSaveData> selection, ChartList charts, bool isMedley)
        : _selection(std::move(selection)), _charts(std::move(charts)), _isMedley(isMedley) {}

    /// One for each `MusicSortType`.
    std::vector<SortItem<ChartPtr>> CreateSortItems() const;
    ChartPtr Find(int chartId) const;
    /// Selects the chart that another screen has asked for, and makes sure that it is listed.
    void SelectForcedChart();
    virtual void ListEverything() { ResetAll(); }
    /// Whether a choice of the filter group, which filters by clear ranks, lets the chart through.
    bool PassesClearRanks(const ChartPtr& chart, int filterGroup);
    void Reapply() { UpdateSetting(CurrentSetting()); }

  private:
    SortItem<ChartPtr>::KeyFunction GetSortKey(MusicSortType type) const;

    std::shared_ptr<ChartSelectSaveData> _selection;
    ChartList _charts;
    bool _isMedley;
    ScoreViewType _scoreViewType = ScoreViewType::Score;
};

// ---- charts

template <class F> void KeepCharts(ChartList& charts, F keeps) {
    std::erase_if(charts, [&](const ChartPtr& chart) { return !keeps(*chart->Master); });
}
/// The first chart whose row satisfies the condition, or null.
template <class F> ChartPtr FindChart(const ChartList& charts, F matches) {
    const auto found = std::ranges::find_if(charts, [&](const ChartPtr& chart) { return matches(*chart->Master); });
    return found == charts.end() ? nullptr : *found;
}
/// Another difficulty of the same song, or null.
ChartPtr FindSibling(const ChartList& charts, const ChartModel& model, ChartDifficulty difficulty);
/// Replaces the model, if it is that of the chart, by a new one.
void RebuildChart(ChartPtr& chart, int chartId);

} // namespace Zav
