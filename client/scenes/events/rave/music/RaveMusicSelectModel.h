#pragma once
#include "client/data/music/MusicSelectSaveData.h"
#include "client/scenes/musicselect/MusicSearch.h"
#include "client/ui/sortfilter/SortFilterView.h"
#include "shared/events/EventRave.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// The panels of the filter. The trend groups come first, in the order of `RaveMusicSelectHintView::FilterGroup`.
ENUM(MusicRaveFilterType, Trend, Next NAMED("Next Trending Song"), Identified NAMED("Found Trending Song"), Category,
     Unit NAMED("DJ Unit"))

ENUM(MusicRaveSortType, ReleaseDate NAMED("By Date"), MusicName NAMED("Song Title"), BestScore NAMED("High Score"),
     ArtistName NAMED("Artist"), BPM)

/// A song that the player has recorded. Immutable.
struct RecordingModel {
    MusicMaster::Row Master;
    EventRaveRecordingLive RecordingLive;
};
using RecordingPtr = std::shared_ptr<const RecordingModel>;
using RecordingList = std::vector<RecordingPtr>;

inline bool IsSameEntry(const RecordingPtr& a, const RecordingPtr& b) {
    return a && b && a->Master->Id == b->Master->Id;
}

/// The recordings of the songs that the player can use now, in the server's order. Their trend groups are those that
/// the player has found.
RecordingList CreateRecordings(const EventRaveMusicInfo& musicInfo, bool showLesson, bool isFairUseOnly);

/// The state in which the player left the list.
struct RaveMusicSelectSaveData : SortFilterSaveData<RaveMusicSelectSaveData>, IMusicSelectSaveData {
    int SelectedMusicId = 0; ///< 0 for none
    MusicSelectDisplayMode DisplayMode = MusicSelectDisplayMode::OneLine;

    RaveMusicSelectSaveData() { IsOpenTagWindow = true; }
    void Save() const override { SortFilterSaveData::Save(); }

    FIELDS(SortFilterSetting, IsOpenTagWindow, SelectedMusicId, DisplayMode)
};

/// The list of recordings. It is recalculated once per change. Searches end with the screen.
class RaveMusicSelectModel final : public SortFilterModel<RecordingPtr>, public MusicSearch {
  public:
    RaveMusicSelectModel(std::shared_ptr<RaveMusicSelectSaveData> saveData, RecordingList recordings,
                         const EventRaveMusicInfo& musicInfo, const EventRaveShiftClub& shiftClub);

    RecordingList CurrentFilteredData() const override;
    void Select(const RecordingPtr& model);
    /// The stored selection, also if the filter hides it; null when it is no longer a recording.
    RecordingPtr GetSelectedChartModel() const;

    MusicSelectDisplayMode DisplayMode() const { return _saveData->DisplayMode; }
    /// Saved with the next save of the record.
    void ToggleDisplayMode(int index) { _saveData->DisplayMode = MusicSelectDisplayMode(index); }

  private:
    void Invalidate() override { _list.reset(); }
    void OnSearched() override { UpdateSetting(CurrentSetting()); }

    std::shared_ptr<RaveMusicSelectSaveData> _saveData;
    mutable std::optional<RecordingList> _list;
};

class RaveMusicSortFilterView : public SortFilterViewBase<MusicRaveFilterType, MusicRaveSortType, RecordingPtr> {};

} // namespace Zav
