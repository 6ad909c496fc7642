/*
 * Turns the server's recordings into list entries and keeps them sorted, filtered and searched.
 * CreateRecordings joins each recording with its song and drops those that cannot be shown; the
 * model takes the result, adds sort keys and filters, and stores setting and selection in the
 * shared save data. The filtered list is calculated when first asked for and kept until a setting
 * or search changes.
 */
#include "client/scenes/events/rave/music/RaveMusicSelectModel.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/music/MusicNameOrder.h"
#include "client/data/player/Player.h"
#include "client/ui/events/rave/RaveTrendFilters.h"
#include "client/ui/sortfilter/SongFilterItems.h"
#include "framework/extensions/CollectionExtensions.h"

TYPE_NAME(Zav::RaveMusicSelectSaveData)
COMPONENT(Zav::RaveMusicSortFilterView)

namespace Zav {
namespace {

// Each sort type yields one kind of key, such as a number or a string, so keys within one sort can
// be compared. Sorting by title needs MusicNameOrder to be prepared before. ReleaseDate has no
// case of its own and uses DefaultOrder.
SortItem<RecordingPtr>::KeyFunction GetSortKey(MusicRaveSortType type) {
    return [type](const RecordingPtr& recording) -> SortKey {
        const MusicMaster& music = *recording->Master;
        switch (type) {
        case MusicRaveSortType::MusicName:
            return MusicNameOrder::NameIndex(music.Id);
        case MusicRaveSortType::BestScore:
            return recording->RecordingLive.Score;
        case MusicRaveSortType::ArtistName:
            return music.SortUnitName();
        case MusicRaveSortType::BPM:
            return double(music.MusicBpm);
        default:
            return music.DefaultOrder;
        }
    };
}

} // namespace

RecordingList CreateRecordings(const EventRaveMusicInfo& musicInfo, bool showLesson, bool isFairUseOnly) {
    const DateTime now = DateTimeHelper::Now();
    RecordingList recordings;
    // Copied on purpose, since the trend groups are rewritten below while musicInfo is const.
    for (EventRaveRecordingLive recording : musicInfo.RecordingLiveData) {
        const auto music = MusicMaster::GetOrDefault(recording.MusicId);
        if (!music || !music->CanShow(*Player::Data(), now) || (music->IsLesson() && !showLesson) ||
            (isFairUseOnly && !music->CanFairUse))
            continue;
        // The ids are rebuilt from KnownMusicTrends in the order of the master list: a song listed
        // under groups 3 and 1 gets {1, 3} if the master has 1 before 3.
        recording.TrendGroupIds.clear();
        for (const auto& group : EventRaveMusicTrendGroupMaster::GetList()) {
            const auto* songs = Zarodor::Extensions::GetOrNull(musicInfo.KnownMusicTrends, group->Id);
            if (songs && std::ranges::count(*songs, music->Id) > 0)
                recording.TrendGroupIds.push_back(group->Id);
        }
        recordings.push_back(std::make_shared<RecordingModel>(RecordingModel{music, std::move(recording)}));
    }
    return recordings;
}

RaveMusicSelectModel::RaveMusicSelectModel(std::shared_ptr<RaveMusicSelectSaveData> saveData, RecordingList recordings,
                                           const EventRaveMusicInfo& musicInfo, const EventRaveShiftClub& shiftClub)
    : _saveData(std::move(saveData)) {
    const auto getMusic = [](const RecordingPtr& recording) { return recording->Master; };
    auto filters = CreateTrendFilters<RecordingPtr>(
        musicInfo, shiftClub, [](const RecordingPtr& recording) { return recording->Master->Id; });
    // Category and unit follow the trend filters, as in MusicRaveFilterType; another order would
    // put them under the wrong panels.
    filters.push_back(CreateCategoryFilter<RecordingPtr>(getMusic));
    filters.push_back(CreateUnitFilter<RecordingPtr>(MusicMaster::GetList(), getMusic)); // also without a recording
    // Uses the member, because the parameter saveData has been moved from.
    Initialize(std::move(recordings), _saveData, SortItem<RecordingPtr>::CreateItems<MusicRaveSortType>(GetSortKey),
               std::move(filters));
    // Subscribed first, so that the other listeners read the new list.
    OnUpdateSetting().Subscribe([this] { Invalidate(); });
}

// A song must pass both the filter and the search. Callers receive a copy of the list, but the
// entries in it are shared.
RecordingList RaveMusicSelectModel::CurrentFilteredData() const {
    if (!_list) {
        _list = SortFilterModel::CurrentFilteredData();
        std::erase_if(*_list, [this](const RecordingPtr& recording) { return !IsFound(recording->Master->Id); });
    }
    return *_list;
}

void RaveMusicSelectModel::Select(const RecordingPtr& model) {
    _saveData->SelectedMusicId = model->Master->Id;
    _saveData->Save();
}

RecordingPtr RaveMusicSelectModel::GetSelectedChartModel() const {
    // Looks through all recordings rather than the filtered list, so a hidden selection returns
    // once the filter allows it.
    const auto found = std::ranges::find(AllData(), _saveData->SelectedMusicId,
                                         [](const RecordingPtr& recording) { return recording->Master->Id; });
    return found == AllData().end() ? nullptr : *found;
}

} // namespace Zav
