#pragma once
#include "client/data/music/MusicSelectSaveData.h"
#include "client/scenes/musicselect/MusicFolderModel.h"
#include "client/ui/sortfilter/SortFilterModel.h"
#include "shared/live/MusicRecords.h"

namespace Zav {

enum class MusicSelectMode { Solo, Multi, DJSimulator };

/// The host's requirements for the song list.
struct MusicSelectParam {
    bool ShowLesson = false;
    MusicSelectMode Mode = MusicSelectMode::Solo;
    bool IsForceFairUseOnly = false; ///< only songs that may be streamed, regardless of the player's option
    bool IsRated = false;            ///< shows the ownership filter
    bool ShowVanticDifficulty = false;
};

/// Returns all charts that a host with these settings offers, in table order.
ChartList CreateSelectableCharts(const MusicSelectParam& param);
/// Returns all charts of these songs, song by song.
ChartList CreateChartsOfSongs(const std::vector<int>& musicIds);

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

/// The list of all songs, with sorting, filters, folders and searches. The list is recalculated once per change, and
/// `OnUpdateSetting` fires for each one. Create it by `std::make_shared`.
class MusicSelectModel final : public SortFilterModel<ChartPtr>, public IMusicSelectModel, public Retained {
  public:
    MusicSelectModel(std::shared_ptr<MusicSelectSaveData> saveData, ChartList chartModel, bool isMedley,
                     MusicSelectParam param, LiveRecommendInfo recommendInfo);

    ChartList CurrentFilteredData() const override;
    const ChartList& AllData() const override { return _charts; }
    ChartPtr GetSelectedChartModel() const override;
    void Select(ChartPtr chart) override;
    bool SwitchChartDifficulty(ChartDifficulty difficulty) override;
    void RefreshChart(int chartId) override;
    void Invalidate() override { _listInputs.reset(); }

    /// The same song at another difficulty; null when the list has no such chart.
    ChartPtr ReplaceChartModel(const ChartModel& model, ChartDifficulty difficulty) const;
    ChartDifficulty Difficulty() const { return _saveData->GetDifficulty(_isMedley); }
    MusicSortType SortType() const { return MusicSortType(CurrentSetting().SortType()); }
    bool IsFairUseOnly() const;

    MusicSelectDisplayMode DisplayMode() const { return _saveData->DisplayMode; }
    /// Saved with the next save of the record.
    void ToggleDisplayMode(int index) { _saveData->DisplayMode = MusicSelectDisplayMode(index); }
    void UpdateScoreViewType(ScoreViewType type);

    // Folders have an effect only in the tab layout.
    void SetTab(const MusicSelectSubTabModel& tab) { SetFolder(tab.Folders.at(0)); }
    void SetFolder(FolderPtr folder);
    void ClearFolder() { SetFolder(nullptr); }

    /// The effective selection of a filter group. If the stored setting lacks the group, it is reset first.
    FilterSelection TryGetCurrentFilterValues(int index);
    /// The difficulty filter has an effect only when sorting by level, and the ownership filter only for rated hosts.
    FilterOverwrites GetOverwriteFilter(const std::optional<SortFilterSetting>& sortFilterSetting) const;
    SortFilterSetting GetValidatedSetting(const SortFilterSetting& newSortFilterSetting) const;
    /// Applies the validated setting and returns it.
    SortFilterSetting UpdateSortFilterSetting(const SortFilterSetting& newSortFilterSetting);
    /// Like the base class, but with the overwrites for the default setting.
    void ResetAll();

    // A search by word and one by tag replace each other, and close the open folder. A newer search cancels an older
    // one.

    /// An empty word ends the search.
    Task<> SearchMusicAsync(std::string keyword);
    /// An empty tag, or the selected one, ends the search. Returns the tag that is now selected.
    Task<std::string> SearchMusicByTagAsync(std::string tag);
    /// Ends any search without an event, because a change of the folder follows.
    void ClearSearch();

    ReactiveProperty<std::string> SearchKeyword, SelectedTag; ///< empty without such a search

  private:
    /// The values that affect the list, but can change without a notification.
    struct ListInputs {
        ChartDifficulty difficulty;
        bool isTabLayout, isFairUseOnly, isRecent, isPopular;

        bool operator==(const ListInputs&) const = default;
    };

    ChartList ComputeList(const ListInputs& inputs) const;
    SortItem<ChartPtr>::KeyFunction GetSortKey(MusicSortType type) const;
    ChartPtr Find(int chartId) const;
    void SetDifficultyFilter(ChartDifficulty difficulty);
    void LeaveVantic();
    void SelectForcedChart();
    void SetSearch(std::optional<std::vector<int>> musicIds, const std::string& keyword, const std::string& tag);
    Task<std::vector<int>> AwaitNewestAsync(Task<std::vector<int>> search);
    void Reapply() { UpdateSetting(CurrentSetting()); }

    std::shared_ptr<MusicSelectSaveData> _saveData;
    ChartList _charts;
    bool _isMedley;
    MusicSelectParam _param;
    LiveRecommendInfo _recommendInfo;
    ScoreViewType _scoreViewType = ScoreViewType::Score;
    std::optional<std::vector<int>> _filteredMusicIds; ///< sorted; empty without a search
    int _searchCount = 0;
    FolderPtr _currentFolder;

    mutable ChartList _list;
    mutable std::optional<ListInputs> _listInputs; ///< the inputs of `_list`; empty when the list is outdated
};

/// The list of a few fixed songs, one difficulty at a time.
class MusicSelectFilteredModel final : public IMusicSelectModel {
  public:
    MusicSelectFilteredModel(std::shared_ptr<MusicSelectSaveData> saveData, const std::vector<int>& musicIds,
                             ChartDifficulty difficulty);

    ChartList CurrentFilteredData() const override;
    const ChartList& AllData() const override { return _models; }
    ChartPtr GetSelectedChartModel() const override { return _currentModel; }
    void Select(ChartPtr chart) override { _currentModel = std::move(chart); }
    bool SwitchChartDifficulty(ChartDifficulty difficulty) override;
    void RefreshChart(int chartId) override;

  private:
    std::shared_ptr<MusicSelectSaveData> _saveData;
    ChartList _models;
    ChartPtr _currentModel; ///< null only when the songs have no charts
};

} // namespace Zav
