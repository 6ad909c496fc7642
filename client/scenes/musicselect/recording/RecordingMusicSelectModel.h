#pragma once
#include "client/scenes/musicselect/ChartListModel.h"
#include "client/ui/sortfilter/SortFilterView.h"
#include "shared/events/EventRave.h"

namespace Zav {

/// The panels of the filter. The trend groups come first, in the order of `RaveMusicSelectHintView::FilterGroup`.
ENUM(MusicRecordingFilterType, Trend, Next NAMED("Next Trending Song"), Identified NAMED("Found Trending Song"),
     Status NAMED("Recording Status"), Category, Unit NAMED("DJ Unit"), ClearRank NAMED("Completion Status"),
     Favorites NAMED("Favorite"), Owned NAMED("Release Status"))

/// The state in which the player left the list.
struct RecordingMusicSelectSaveData : SortFilterSaveData<RecordingMusicSelectSaveData>, ChartSelectSaveData {
    void Save() const override { SortFilterSaveData::Save(); }

    FIELDS(SortFilterSetting, SelectedFolderName, SelectedMainTabName, SelectedSubTabName, SelectedTag, SearchingWord,
           SingleDifficulty, MedleyDifficulty, IsOpenTagWindow, SelectedChartId, ForceSelectChartId, DisplayMode)
};

/// The charts that a player can record for the battles of a rave.
class RecordingMusicSelectModel final : public ChartListModel {
  public:
    RecordingMusicSelectModel(std::shared_ptr<RecordingMusicSelectSaveData> saveData, ChartList charts, bool isMedley,
                              const EventRaveMusicInfo& musicInfo, const EventRaveShiftClub& shiftClub);

    /// Each song at the chosen difficulty. In level order all difficulties are listed.
    ChartList CurrentFilteredData() const override;
    /// Also refuses a difficulty that the filter for clear ranks hides.
    bool SwitchChartDifficulty(ChartDifficulty difficulty) override;
    void Invalidate() override { _listDifficulty.reset(); }

  private:
    void OnSearched() override { Reapply(); }

    mutable ChartList _list;
    mutable std::optional<ChartDifficulty> _listDifficulty; ///< of `_list`; empty when the list is outdated
};

class RecordingMusicSortFilterView
    : public SortFilterViewBase<MusicRecordingFilterType, MusicSortType, std::shared_ptr<ChartModel>> {
  protected:
    bool IsSecondToggle(MusicSortType sortType) const override { return sortType >= MusicSortType::NTS; }
};

} // namespace Zav
