/*
 * Creates the charts that a song list offers, and decides which of them are shown and in what
 * order. `MusicSelectModel` narrows them by difficulty, search, fair use, and folder or filter,
 * then orders the rest and keeps the result until an input changes or the list is invalidated.
 * `MusicSelectFilteredModel` serves a fixed set of songs and narrows them by difficulty alone.
 * Both work with shared save data, so a difficulty changed in one screen carries over to others
 * that use the same data.
 */
#include "client/scenes/musicselect/MusicSelectModel.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/ui/sortfilter/ChartFilterItemHelper.h"

#include <unordered_map>

namespace Zav {
namespace {

// Filter values are addressed by this index. A stored setting may hold fewer groups, so it is
// compared with the size first.
constexpr size_t DifficultyGroup = size_t(MusicFilterType::ChartDifficulty);

/// Returns the charts whose `key` field is in `keys`, in the order of `keys`.
ChartList OrderByKeys(const ChartList& charts, const std::vector<int>& keys, int ChartMaster::* key) {
    std::unordered_map<int, ChartList> byKey;
    // Slots are created only for the wanted keys; a chart that finds no slot below is dropped.
    for (int value : keys)
        byKey.try_emplace(value);
    for (const ChartPtr& chart : charts)
        if (const auto slot = byKey.find((*chart->Master).*key); slot != byKey.end())
            slot->second.push_back(chart);
    ChartList ordered;
    // `exchange` empties the slot, so a repeated key adds its charts once, at its first position.
    // Keys 7, 3, 7 give the charts of 7, then those of 3. A key without charts adds nothing.
    for (int value : keys)
        std::ranges::move(std::exchange(byKey[value], {}), std::back_inserter(ordered));
    return ordered;
}

} // namespace

// ---- charts and folders

ChartList CreateSelectableCharts(const MusicSelectParam& param) {
    const bool isSimulator = param.Mode == MusicSelectMode::DJSimulator;
    const DateTime now = DateTimeHelper::Now();
    std::set<int> playableSongs;
    ChartList charts, placeholders;
    for (const auto& music : MusicMaster::GetList()) {
        if (!music->CanShow(*Player::Data(), now) || (music->IsLesson() && !param.ShowLesson))
            continue;
        // A song that fails this test is normally left out. In the simulator, a song without any
        // charts gets a row that holds just its id, so that it can still be listed; one that has
        // charts gets no such row.
        if (music->IsValid(isSimulator ? ChartSectionType::DJSimulator : ChartSectionType::Middle))
            playableSongs.insert(music->Id);
        else if (isSimulator && ChartMaster::GetAll(music->Id).empty()) {
            auto row = std::make_shared<ChartMaster>();
            row->MusicPrimaryKey = music->Id;
            placeholders.push_back(ChartModel::Create(std::move(row)));
        }
    }
    for (const auto& chart : ChartMaster::GetList())
        if (playableSongs.contains(chart->MusicPrimaryKey) && chart->IsValid() &&
            (param.ShowLesson || !chart->IsVanticLesson()) &&
            (param.ShowVanticDifficulty || chart->Difficulty != ChartDifficulty::Vantic))
            charts.push_back(ChartModel::Create(chart));
    // The placeholders follow all real charts.
    charts.insert(charts.end(), placeholders.begin(), placeholders.end());
    return charts;
}

ChartList CreateChartsOfSongs(const std::vector<int>& musicIds) {
    ChartList charts;
    // Ids without a song are skipped. The charts follow the order of `musicIds`, and a repeated id
    // adds its charts again.
    for (int musicId : musicIds)
        if (MusicMaster::GetOrDefault(musicId))
            for (auto& chart : ChartMaster::GetAll(musicId))
                charts.push_back(ChartModel::Create(std::move(chart)));
    return charts;
}

ChartList MusicFolderModel::Pick(const ChartList& allCharts) const {
    ChartList picked;
    // An empty `Charts` list is treated like none, so `FilterItem` applies. A folder with neither
    // picks nothing.
    if (Charts && !Charts->empty()) {
        std::vector<int> ids;
        for (const ChartPtr& chart : *Charts)
            ids.push_back(chart->Master->Id);
        // Must return before the ids are sorted, as their order is the order of the folder.
        if (DisableSort)
            return OrderByKeys(allCharts, ids, &ChartMaster::Id);
        // Sorted only for the binary search; the result keeps the order of `allCharts`.
        std::ranges::sort(ids);
        std::ranges::copy_if(allCharts, std::back_inserter(picked),
                             [&](const ChartPtr& chart) { return std::ranges::binary_search(ids, chart->Master->Id); });
    } else if (FilterItem)
        std::ranges::copy_if(allCharts, std::back_inserter(picked), std::cref(FilterItem->IsMatch));
    return picked;
}

FolderPtr MusicSelectSubTabModel::FindFolder(const std::string& name) const {
    // Compares the stored key, not the label, which `GetName` can change. If two folders share a
    // name, the first one is found.
    const auto found = std::ranges::find(Folders, name, &MusicFolderModel::Name);
    return found == Folders.end() ? nullptr : *found;
}

// ---- the list of all songs

MusicSelectModel::MusicSelectModel(std::shared_ptr<MusicSelectSaveData> saveData, ChartList chartModel, bool isMedley,
                                   MusicSelectParam param, LiveRecommendInfo recommendInfo)
    : ChartListModel(saveData, std::move(chartModel), isMedley), _saveData(std::move(saveData)), _param(param),
      _recommendInfo(std::move(recommendInfo)) {
    // Runs before `Initialize`, which must read the corrected setting.
    if (!param.ShowVanticDifficulty)
        LeaveVantic();
    using Items = ChartFilterItemHelper;
    // The order of the filter items matters, because their values are looked up by the index of
    // the `MusicFilterType`.
    Initialize({}, _saveData, CreateSortItems(),
               {Items::CategoryFilterItem(), Items::UnitFilterItem(AllData()),
                Items::GetChartDifficultyFilterItem(param.ShowVanticDifficulty), Items::ClearRankFilterItem(),
                Items::FavoriteFilterItem(), Items::OwnedFilterItem(),
                Items::ObtainDiamondWithAchievementTypeFilterItem()},
               GetOverwriteFilter(_saveData->SortFilterSetting));
    // Subscribed first, so that the other listeners read the new list.
    OnUpdateSetting().Subscribe([this] { Invalidate(); });
    SelectForcedChart();
}

void MusicSelectModel::LeaveVantic() {
    if (_saveData->SingleDifficulty == ChartDifficulty::Vantic)
        _saveData->SetDifficulty(ChartDifficulty::Expert, false);
    // Applies to all layouts and orders: the base class discards the whole setting if it contains an unavailable
    // choice.
    const auto& setting = _saveData->SortFilterSetting;
    if (setting && DifficultyGroup < setting->FilterValues().size() &&
        setting->FilterValues()[DifficultyGroup].contains(int(ChartDifficulty::Vantic))) {
        // Replaces the whole group, so a choice of Easy and Vantic ends as Expert alone.
        SetDifficultyFilter(ChartDifficulty::Expert);
        _saveData->Save();
    }
}

// Requires a saved setting with a difficulty group. The sort order and the other groups are
// carried over. The list is not refreshed, which is left to the caller.
void MusicSelectModel::SetDifficultyFilter(ChartDifficulty difficulty) {
    SortFilterSetting& setting = *_saveData->SortFilterSetting;
    FilterSelections values = setting.FilterValues();
    values[DifficultyGroup] = {int(difficulty)};
    setting = {setting.SortType(), setting.SortDirection(), std::move(values), setting.OverwriteFilterValues()};
}

void MusicSelectModel::ListEverything() {
    // Cleared before the reset, so that a listener that reads the list meanwhile does not still
    // get the recent or popular songs.
    _saveData->IsLegacyRecent = _saveData->IsLegacyPopular = false;
    ResetAll();
}

bool MusicSelectModel::IsFairUseOnly() const {
    return _param.IsForceFairUseOnly || Option::Current().IsShowOnlyFairUseMusic;
}

ChartList MusicSelectModel::CurrentFilteredData() const {
    // Holds the values that can change without a notice to this class. If `ComputeList` came to
    // depend on another such value that is not added here, the old list would stay. The folder,
    // the search and the sort setting are not compared; they rely on `Invalidate` or `Reapply`.
    const ListInputs inputs{Difficulty(), Option::Current().MusicSelectType == MusicSelectType::Tab, IsFairUseOnly(),
                            _saveData->IsLegacyRecent, _saveData->IsLegacyPopular};
    if (_listInputs != inputs) {
        _list = ComputeList(inputs);
        _listInputs = inputs;
    }
    return _list;
}

ChartList MusicSelectModel::ComputeList(const ListInputs& inputs) const {
    const MusicFolderModel* folder = inputs.isTabLayout ? _currentFolder.get() : nullptr;
    const bool hasFolderOrder = folder && folder->DisableSort && folder->Charts;
    const bool hasHistoryOrder = !inputs.isTabLayout && inputs.isRecent;
    // Decides between one row per song and one per chart. A fixed folder order and the history use
    // the current difficulty only. Otherwise, sorting by level lists each difficulty of a song
    // separately, even in a folder with `BindSameMusic`; other sort types do so only in a folder
    // without it.
    const bool isOneDifficulty =
        hasFolderOrder || hasHistoryOrder || (SortType() != MusicSortType::Level && (!folder || folder->BindSameMusic));

    // The cheap filters come first, and sorting last.
    ChartList charts = AllData();
    if (isOneDifficulty)
        KeepCharts(charts, [&](const ChartMaster& chart) {
            // Charts with the difficulty `None` pass at every difficulty, as they have no sibling
            // to take their place.
            return chart.Difficulty == inputs.difficulty || chart.Difficulty == ChartDifficulty::None;
        });
    KeepCharts(charts, [this](const ChartMaster& chart) { return IsFound(chart.MusicPrimaryKey); });
    if (inputs.isFairUseOnly)
        KeepCharts(charts, [](const ChartMaster& chart) { return chart.Music()->CanFairUse; });
    if (folder)
        charts = folder->Pick(charts);
    else if (!inputs.isTabLayout) // the tab layout has no controls to reset a filter
        charts = Filter(std::move(charts));

    // `Pick` has already applied the order of the folder, which sorting would destroy.
    if (hasFolderOrder)
        return charts;
    // Needs no filter of its own, because `OrderByKeys` drops songs that are not in the history.
    // If both flags are set, the recent songs win over the popular ones.
    if (hasHistoryOrder)
        return OrderByKeys(charts, _recommendInfo.LiveHistoryMusicIds, &ChartMaster::MusicPrimaryKey);
    if (!inputs.isTabLayout && inputs.isPopular)
        KeepCharts(charts, [&](const ChartMaster& chart) {
            return std::ranges::count(_recommendInfo.PopularMusicIds, chart.MusicPrimaryKey) > 0;
        });
    return Sort(std::move(charts));
}

bool MusicSelectModel::SwitchChartDifficulty(ChartDifficulty difficulty) {
    const ChartPtr selected = GetSelectedChartModel();
    // Null without a selection or without a chart to switch to; nothing has changed by then.
    const ChartPtr chart = selected ? ReplaceChartModel(*selected, difficulty) : nullptr;
    if (!chart)
        return false;
    const bool hasFilters = Option::Current().MusicSelectType != MusicSelectType::Tab;
    // Checked before the selection moves. Otherwise the selected chart could be missing from the
    // list because of its clear rank.
    if (hasFilters && !PassesClearRanks(chart, int(MusicFilterType::ClearRank)))
        return false;

    Select(chart); // before the event below, whose listeners read the selection
    const FilterSelections& values = CurrentSetting().FilterValues();
    // Other sort types follow the current difficulty in `ComputeList`, but a list sorted by level
    // depends on the filter, which must move along. An empty group sets no limit and is left
    // alone, as is one whose last value is 0.
    if (SortType() == MusicSortType::Level && DifficultyGroup < values.size() && !values[DifficultyGroup].empty() &&
        *values[DifficultyGroup].rbegin() > 0) {
        SetDifficultyFilter(difficulty);
        // Needed because `SetDifficultyFilter` writes to the saved setting directly.
        Reapply();
    }
    return true;
}

// With a null folder, the tab layout lists the charts without any folder or filter limit.
void MusicSelectModel::SetFolder(FolderPtr folder) {
    _currentFolder = std::move(folder);
    Reapply();
}

FilterOverwrites MusicSelectModel::GetOverwriteFilter(const std::optional<SortFilterSetting>& sortFilterSetting) const {
    FilterOverwrites overwrites = MusicSelectSaveData::GetDefaultOverwriteFilter();
    // Clearing an overwrite leaves that group to the player's own choice. Sorting by level frees
    // the difficulty, and a rated list frees the filter for owned songs.
    if (sortFilterSetting && sortFilterSetting->SortType() == int(MusicSortType::Level))
        overwrites[DifficultyGroup].reset();
    if (_param.IsRated)
        overwrites[size_t(MusicFilterType::Owned)].reset();
    return overwrites;
}

SortFilterSetting MusicSelectModel::GetValidatedSetting(const SortFilterSetting& newSortFilterSetting) const {
    // The overwrites come from the new setting, not the saved one, because its sort type decides
    // whether the difficulty is free.
    return newSortFilterSetting.GetOverwrittenFilter(GetOverwriteFilter(newSortFilterSetting));
}

// Returns the setting that was applied, which can differ from the argument where a group was
// overwritten.
SortFilterSetting MusicSelectModel::UpdateSortFilterSetting(const SortFilterSetting& newSortFilterSetting) {
    SortFilterSetting setting = GetValidatedSetting(newSortFilterSetting);
    UpdateSetting(setting);
    return setting;
}

void MusicSelectModel::ResetAll() {
    UpdateSortFilterSetting({_saveData->DefaultSortId(), SortDirection::Ascending, GetDefaultFilterValues()});
}

// ---- fixed songs

MusicSelectFilteredModel::MusicSelectFilteredModel(std::shared_ptr<MusicSelectSaveData> saveData,
                                                   const std::vector<int>& musicIds, ChartDifficulty difficulty,
                                                   std::shared_ptr<int> chosenChartId)
    : _saveData(std::move(saveData)), _models(CreateChartsOfSongs(musicIds)), _chosenChartId(std::move(chosenChartId)) {
    // Tries the chart chosen earlier, then the first one of the wanted difficulty, then the first
    // of all. The result is null only if the songs have no charts. `_chosenChartId` must not be
    // null, and it keeps its value until `Select` is called.
    _currentModel = FindChart(_models, [&](const ChartMaster& chart) { return chart.Id == *_chosenChartId; });
    if (!_currentModel)
        _currentModel = FindChart(_models, [&](const ChartMaster& chart) { return chart.Difficulty == difficulty; });
    if (!_currentModel && !_models.empty())
        _currentModel = _models.front();
}

// `chart` must not be null. The id is written through the shared pointer, so a later model that
// gets the same pointer starts with this chart.
void MusicSelectFilteredModel::Select(ChartPtr chart) {
    _currentModel = std::move(chart);
    *_chosenChartId = _currentModel->Master->Id;
}

ChartList MusicSelectFilteredModel::CurrentFilteredData() const {
    ChartList charts = _models;
    // `_currentModel` is null only when `_models` is empty, and then there is no chart to compare
    // it with.
    KeepCharts(charts, [&](const ChartMaster& chart) { return chart.Difficulty == _currentModel->Master->Difficulty; });
    return charts;
}

bool MusicSelectFilteredModel::SwitchChartDifficulty(ChartDifficulty difficulty) {
    ChartPtr chart = _currentModel ? FindSibling(_models, *_currentModel, difficulty) : nullptr;
    if (!chart)
        return false;
    // Reached only if the song has the difficulty; otherwise neither the selection nor the saved
    // difficulty changes.
    Select(std::move(chart));
    _saveData->SetDifficulty(difficulty, false);
    return true;
}

void MusicSelectFilteredModel::RefreshChart(int chartId) {
    for (ChartPtr& chart : _models) {
        // Compared before `RebuildChart`, which can replace the pointer in the list. Afterwards
        // the match would be lost, and `_currentModel` would keep the outdated chart.
        const bool isCurrent = chart == _currentModel;
        RebuildChart(chart, chartId);
        if (isCurrent)
            _currentModel = chart;
    }
}

} // namespace Zav
