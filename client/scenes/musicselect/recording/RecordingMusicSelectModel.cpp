/*
 * Holds the charts for recording and decides which of them are listed. The constructor assembles
 * the filter groups from the trends, the player's recordings and the common chart filters, and
 * then restores the saved settings. `CurrentFilteredData` narrows all charts by difficulty and
 * search, then filters and sorts them, and keeps the result until the difficulty changes or
 * `Invalidate` is called.
 */
#include "client/scenes/musicselect/recording/RecordingMusicSelectModel.h"

#include "client/ui/events/rave/RaveTrendFilters.h"
#include "client/ui/sortfilter/ChartFilterItemHelper.h"

TYPE_NAME(Zav::RecordingMusicSelectSaveData)
COMPONENT(Zav::RecordingMusicSortFilterView)

namespace Zav {
namespace {

FilterGroup<ChartPtr> CreateStatusFilter(const EventRaveMusicInfo& musicInfo) {
    std::set<int> recorded;
    for (const auto& recording : musicInfo.RecordingLiveData)
        recorded.insert(recording.MusicId);
    const auto item = [&](DefinedGameTextType name, bool isRecorded) {
        // Each predicate owns a copy of the set, because the filter outlives this function.
        return FilterItem<ChartPtr>{ToText(name), [recorded, isRecorded](const ChartPtr& chart) {
                                        return recorded.contains(chart->Master->MusicPrimaryKey) == isRecorded;
                                    }};
    };
    return {item(DefinedGameTextType::FilterRecordingOn, true), item(DefinedGameTextType::FilterRecordingOff, false)};
}

} // namespace

RecordingMusicSelectModel::RecordingMusicSelectModel(std::shared_ptr<RecordingMusicSelectSaveData> saveData,
                                                     ChartList charts, bool isMedley,
                                                     const EventRaveMusicInfo& musicInfo,
                                                     const EventRaveShiftClub& shiftClub)
    : ChartListModel(saveData, std::move(charts), isMedley) {
    using Items = ChartFilterItemHelper;
    auto filters = CreateTrendFilters<ChartPtr>(musicInfo, shiftClub,
                                                [](const ChartPtr& chart) { return chart->Master->MusicPrimaryKey; });
    // The order must match `MusicRecordingFilterType`, whose values serve as group indices:
    // `SwitchChartDifficulty` looks up the clear rank group that way.
    for (auto&& group : {CreateStatusFilter(musicInfo), Items::CategoryFilterItem(), Items::UnitFilterItem(AllData()),
                         Items::ClearRankFilterItem(), Items::FavoriteFilterItem(), Items::OwnedFilterItem(),
                         Items::RatingFilterItem()})
        filters.push_back(group);
    Initialize({}, saveData, CreateSortItems(), std::move(filters));
    // Subscribed first, so that the other listeners read the new list.
    OnUpdateSetting().Subscribe([this] { Invalidate(); });
    SelectForcedChart();
}

ChartList RecordingMusicSelectModel::CurrentFilteredData() const {
    const ChartDifficulty difficulty = Difficulty();
    // Stores the new difficulty and compares the old one in a single step. After a call at Easy,
    // the next call at Easy returns the kept list; an empty value equals no difficulty and so
    // forces a rebuild.
    if (std::exchange(_listDifficulty, difficulty) == difficulty)
        return _list;
    _list = AllData();
    const bool isOneDifficulty = SortType() != MusicSortType::Level;
    KeepCharts(_list, [&](const ChartMaster& chart) {
        // Charts with difficulty `None` belong to no single difficulty and stay listed at each.
        return (!isOneDifficulty || chart.Difficulty == difficulty || chart.Difficulty == ChartDifficulty::None) &&
               IsFound(chart.MusicPrimaryKey);
    });
    return _list = Sort(Filter(std::move(_list)));
}

bool RecordingMusicSelectModel::SwitchChartDifficulty(ChartDifficulty difficulty) {
    const ChartPtr selected = GetSelectedChartModel();
    const ChartPtr chart = selected ? ReplaceChartModel(*selected, difficulty) : nullptr;
    // Clear ranks can differ between the charts of a song, so the new chart could be hidden where
    // the old one was not. A refusal leaves the selection as it was.
    if (!chart || !PassesClearRanks(chart, int(MusicRecordingFilterType::ClearRank)))
        return false;
    Select(chart);
    return true;
}

} // namespace Zav
