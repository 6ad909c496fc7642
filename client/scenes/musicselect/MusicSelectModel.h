#pragma once
#include "client/scenes/musicselect/ChartListModel.h"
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
    float FootHeight = 0; ///< of what the host shows below the list
};

/// Returns all charts that a host with these settings offers, in table order.
ChartList CreateSelectableCharts(const MusicSelectParam& param);
/// Returns all charts of these songs, song by song.
ChartList CreateChartsOfSongs(const std::vector<int>& musicIds);

/// The list of all songs, with sorting, filters, folders and searches. The list is recalculated once per change, and
/// `OnUpdateSetting` fires for each one. Create it by `std::make_shared`.
class MusicSelectModel final : public ChartListModel {
  public:
    MusicSelectModel(std::shared_ptr<MusicSelectSaveData> saveData, ChartList chartModel, bool isMedley,
                     MusicSelectParam param, LiveRecommendInfo recommendInfo);

    ChartList CurrentFilteredData() const override;
    bool SwitchChartDifficulty(ChartDifficulty difficulty) override;
    void Invalidate() override { _listInputs.reset(); }

    bool IsFairUseOnly() const;

    // Folders have an effect only in the tab layout. A search closes the open one.
    void SetTab(const MusicSelectSubTabModel& tab) { SetFolder(tab.Folders.at(0)); }
    void SetFolder(FolderPtr folder);
    void ClearFolder() { SetFolder(nullptr); }

    /// The difficulty filter has an effect only when sorting by level, and the ownership filter only for rated hosts.
    FilterOverwrites GetOverwriteFilter(const std::optional<SortFilterSetting>& sortFilterSetting) const;
    SortFilterSetting GetValidatedSetting(const SortFilterSetting& newSortFilterSetting) const;
    SortFilterSetting UpdateSortFilterSetting(const SortFilterSetting& newSortFilterSetting) override;
    /// Like the base class, but with the overwrites for the default setting.
    void ResetAll() override;

  private:
    /// The values that affect the list, but can change without a notification.
    struct ListInputs {
        ChartDifficulty difficulty;
        bool isTabLayout, isFairUseOnly, isRecent, isPopular;

        bool operator==(const ListInputs&) const = default;
    };

    void OnSearched() override { ClearFolder(); }
    void ListEverything() override;
    ChartList ComputeList(const ListInputs& inputs) const;
    void SetDifficultyFilter(ChartDifficulty difficulty);
    void LeaveVantic();

    std::shared_ptr<MusicSelectSaveData> _saveData;
    MusicSelectParam _param;
    LiveRecommendInfo _recommendInfo;
    FolderPtr _currentFolder;

    mutable ChartList _list;
    mutable std::optional<ListInputs> _listInputs; ///< the inputs of `_list`; empty when the list is outdated
};

/// The list of a few fixed songs, one difficulty at a time.
class MusicSelectFilteredModel final : public IMusicSelectModel {
  public:
    /// The model updates `chosenChartId`, and selects that chart at first. If it is 0, `difficulty` decides.
    MusicSelectFilteredModel(std::shared_ptr<MusicSelectSaveData> saveData, const std::vector<int>& musicIds,
                             ChartDifficulty difficulty, std::shared_ptr<int> chosenChartId);

    ChartList CurrentFilteredData() const override;
    const ChartList& AllData() const override { return _models; }
    ChartPtr GetSelectedChartModel() const override { return _currentModel; }
    void Select(ChartPtr chart) override;
    bool SwitchChartDifficulty(ChartDifficulty difficulty) override;
    void RefreshChart(int chartId) override;

  private:
    std::shared_ptr<MusicSelectSaveData> _saveData;
    ChartList _models;
    ChartPtr _currentModel; ///< null only when the songs have no charts
    std::shared_ptr<int> _chosenChartId;
};

} // namespace Zav
