#include "client/scenes/musicselect/MusicSelectModel.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/data/music/MusicNameOrder.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/ui/sortfilter/ChartFilterItemHelper.h"
#include "shared/services/IMusicTagService.h"

#include <unordered_map>

namespace Zav {
namespace {

constexpr size_t DifficultyGroup = size_t(MusicFilterType::ChartDifficulty);

template <class F> ChartPtr FindChart(const ChartList& charts, F matches) {
    const auto found = std::ranges::find_if(charts, [&](const ChartPtr& chart) { return matches(*chart->Master); });
    return found == charts.end() ? nullptr : *found;
}

ChartPtr FindSibling(const ChartList& charts, const ChartModel& model, ChartDifficulty difficulty) {
    return FindChart(charts, [&](const ChartMaster& chart) {
        return chart.MusicPrimaryKey == model.Master->MusicPrimaryKey && chart.Difficulty == difficulty;
    });
}

template <class F> void KeepCharts(ChartList& charts, F keeps) {
    std::erase_if(charts, [&](const ChartPtr& chart) { return !keeps(*chart->Master); });
}

/// Returns the charts whose `key` field is in `keys`, in the order of `keys`.
ChartList OrderByKeys(const ChartList& charts, const std::vector<int>& keys, int ChartMaster::* key) {
    std::unordered_map<int, ChartList> byKey;
    for (int value : keys)
        byKey.try_emplace(value);
    for (const ChartPtr& chart : charts)
        if (const auto slot = byKey.find((*chart->Master).*key); slot != byKey.end())
            slot->second.push_back(chart);
    ChartList ordered;
    for (int value : keys)
        std::ranges::move(std::exchange(byKey[value], {}), std::back_inserter(ordered));
    return ordered;
}

void Rebuild(ChartPtr& chart, int chartId) {
    if (chart && chart->Master->Id == chartId)
        chart = ChartModel::Create(chart->Master);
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
    charts.insert(charts.end(), placeholders.begin(), placeholders.end());
    return charts;
}

ChartList CreateChartsOfSongs(const std::vector<int>& musicIds) {
    ChartList charts;
    for (int musicId : musicIds)
        if (MusicMaster::GetOrDefault(musicId))
            for (auto& chart : ChartMaster::GetAll(musicId))
                charts.push_back(ChartModel::Create(std::move(chart)));
    return charts;
}

ChartList MusicFolderModel::Pick(const ChartList& allCharts) const {
    ChartList picked;
    if (Charts && !Charts->empty()) {
        std::vector<int> ids;
        for (const ChartPtr& chart : *Charts)
            ids.push_back(chart->Master->Id);
        if (DisableSort)
            return OrderByKeys(allCharts, ids, &ChartMaster::Id);
        std::ranges::sort(ids);
        std::ranges::copy_if(allCharts, std::back_inserter(picked),
                             [&](const ChartPtr& chart) { return std::ranges::binary_search(ids, chart->Master->Id); });
    } else if (FilterItem)
        std::ranges::copy_if(allCharts, std::back_inserter(picked), std::cref(FilterItem->IsMatch));
    return picked;
}

FolderPtr MusicSelectSubTabModel::FindFolder(const std::string& name) const {
    const auto found = std::ranges::find(Folders, name, &MusicFolderModel::Name);
    return found == Folders.end() ? nullptr : *found;
}

// ---- the list of all songs

MusicSelectModel::MusicSelectModel(std::shared_ptr<MusicSelectSaveData> saveData, ChartList chartModel, bool isMedley,
                                   MusicSelectParam param, LiveRecommendInfo recommendInfo)
    : _saveData(std::move(saveData)), _charts(std::move(chartModel)), _isMedley(isMedley), _param(param),
      _recommendInfo(std::move(recommendInfo)) {
    if (!param.ShowVanticDifficulty)
        LeaveVantic();
    using Items = ChartFilterItemHelper;
    Initialize({}, _saveData,
               SortItem<ChartPtr>::CreateItems<MusicSortType>([this](MusicSortType type) { return GetSortKey(type); }),
               {Items::CategoryFilterItem(), Items::UnitFilterItem(_charts),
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
        SetDifficultyFilter(ChartDifficulty::Expert);
        _saveData->Save();
    }
}

void MusicSelectModel::SetDifficultyFilter(ChartDifficulty difficulty) {
    SortFilterSetting& setting = *_saveData->SortFilterSetting;
    FilterSelections values = setting.FilterValues();
    values[DifficultyGroup] = {int(difficulty)};
    setting = {setting.SortType(), setting.SortDirection(), std::move(values), setting.OverwriteFilterValues()};
}

void MusicSelectModel::SelectForcedChart() {
    const ChartPtr forced = _saveData->ForceSelectChartId > 0 ? Find(_saveData->ForceSelectChartId) : nullptr;
    if (!forced)
        return;
    Select(forced);
    if (std::ranges::count(CurrentFilteredData(), forced) == 0) {
        _saveData->IsLegacyRecent = _saveData->IsLegacyPopular = false;
        ResetAll();
    }
}

SortItem<ChartPtr>::KeyFunction MusicSelectModel::GetSortKey(MusicSortType type) const {
    return [this, type](const ChartPtr& chart) -> SortKey {
        const ChartMaster& row = *chart->Master;
        using enum MusicSortType;
        switch (type) {
        case ReleaseDate:
            return row.Music()->DefaultOrder;
        case MusicName:
            return MusicNameOrder::NameIndex(row.MusicPrimaryKey);
        case Level:
            return double(row.Level);
        case BestScore:
            return chart->ClearInfo->GetScore(_scoreViewType);
        case ClearRank:
            return chart->ClearInfo->ClearRank;
        case ArtistName:
            return row.Music()->SortUnitName();
        case BPM:
            return double(row.Music()->MusicBpm);
        case ClearCount:
            return chart->ClearInfo->ClearCount;
        case ScoreRank:
            return chart->GetScoreRank(_scoreViewType);
        case Rating:
            return Player::GetNewChartHighScoreRating(row.Id);
        default:
            return double(row.Trends().at(size_t(type) - size_t(NTS)));
        }
    };
}

bool MusicSelectModel::IsFairUseOnly() const {
    return _param.IsForceFairUseOnly || Option::Current().IsShowOnlyFairUseMusic;
}

ChartList MusicSelectModel::CurrentFilteredData() const {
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
    const bool isOneDifficulty =
        hasFolderOrder || hasHistoryOrder || (SortType() != MusicSortType::Level && (!folder || folder->BindSameMusic));

    // The cheap filters come first, and sorting last.
    ChartList charts = _charts;
    if (isOneDifficulty)
        KeepCharts(charts, [&](const ChartMaster& chart) {
            return chart.Difficulty == inputs.difficulty || chart.Difficulty == ChartDifficulty::None;
        });
    if (_filteredMusicIds)
        KeepCharts(charts, [&](const ChartMaster& chart) {
            return std::ranges::binary_search(*_filteredMusicIds, chart.MusicPrimaryKey);
        });
    if (inputs.isFairUseOnly)
        KeepCharts(charts, [](const ChartMaster& chart) { return chart.Music()->CanFairUse; });
    if (folder)
        charts = folder->Pick(charts);
    else if (!inputs.isTabLayout) // the tab layout has no controls to reset a filter
        charts = Filter(std::move(charts));

    if (hasFolderOrder)
        return charts;
    if (hasHistoryOrder)
        return OrderByKeys(charts, _recommendInfo.LiveHistoryMusicIds, &ChartMaster::MusicPrimaryKey);
    if (!inputs.isTabLayout && inputs.isPopular)
        KeepCharts(charts, [&](const ChartMaster& chart) {
            return std::ranges::count(_recommendInfo.PopularMusicIds, chart.MusicPrimaryKey) > 0;
        });
    return Sort(std::move(charts));
}

ChartPtr MusicSelectModel::Find(int chartId) const {
    return FindChart(_charts, [chartId](const ChartMaster& chart) { return chart.Id == chartId; });
}

ChartPtr MusicSelectModel::ReplaceChartModel(const ChartModel& model, ChartDifficulty difficulty) const {
    return FindSibling(_charts, model, difficulty);
}

ChartPtr MusicSelectModel::GetSelectedChartModel() const {
    ChartPtr chart = Find(_saveData->SelectedChartId);
    if (chart && chart->Master->Id > 0 && chart->Master->Difficulty != Difficulty())
        if (ChartPtr sibling = ReplaceChartModel(*chart, Difficulty()))
            return sibling;
    return chart;
}

void MusicSelectModel::Select(ChartPtr chart) {
    const bool isNew = std::exchange(_saveData->SelectedChartId, chart->Master->Id) != chart->Master->Id;
    if (const ChartDifficulty difficulty = chart->Master->Difficulty;
        difficulty != Difficulty() && difficulty != ChartDifficulty::None)
        _saveData->SetDifficulty(difficulty, _isMedley);
    else if (isNew)
        _saveData->Save();
}

bool MusicSelectModel::SwitchChartDifficulty(ChartDifficulty difficulty) {
    const ChartPtr selected = GetSelectedChartModel();
    const ChartPtr chart = selected ? ReplaceChartModel(*selected, difficulty) : nullptr;
    if (!chart)
        return false;
    const bool hasFilters = Option::Current().MusicSelectType != MusicSelectType::Tab;
    const auto& ranks = AllFilterItems()[size_t(MusicFilterType::ClearRank)];
    if (hasFilters && std::ranges::none_of(TryGetCurrentFilterValues(int(MusicFilterType::ClearRank)), [&](int rank) {
            return size_t(rank) < ranks.size() && ranks[size_t(rank)].IsMatch(chart);
        }))
        return false;

    Select(chart); // before the event below, whose listeners read the selection
    const FilterSelections& values = CurrentSetting().FilterValues();
    if (SortType() == MusicSortType::Level && DifficultyGroup < values.size() && !values[DifficultyGroup].empty() &&
        *values[DifficultyGroup].rbegin() > 0) {
        SetDifficultyFilter(difficulty);
        Reapply();
    }
    return true;
}

void MusicSelectModel::RefreshChart(int chartId) {
    for (ChartPtr& chart : _charts)
        Rebuild(chart, chartId);
    Invalidate();
}

void MusicSelectModel::UpdateScoreViewType(ScoreViewType type) {
    _scoreViewType = type;
    Reapply();
}

void MusicSelectModel::SetFolder(FolderPtr folder) {
    _currentFolder = std::move(folder);
    Reapply();
}

FilterSelection MusicSelectModel::TryGetCurrentFilterValues(int index) {
    if (size_t(index) >= CurrentSetting().OuterFilterValues().size())
        ResetAll();
    return CurrentSetting().OuterFilterValues().at(size_t(index));
}

FilterOverwrites MusicSelectModel::GetOverwriteFilter(const std::optional<SortFilterSetting>& sortFilterSetting) const {
    FilterOverwrites overwrites = MusicSelectSaveData::GetDefaultOverwriteFilter();
    if (sortFilterSetting && sortFilterSetting->SortType() == int(MusicSortType::Level))
        overwrites[DifficultyGroup].reset();
    if (_param.IsRated)
        overwrites[size_t(MusicFilterType::Owned)].reset();
    return overwrites;
}

SortFilterSetting MusicSelectModel::GetValidatedSetting(const SortFilterSetting& newSortFilterSetting) const {
    return newSortFilterSetting.GetOverwrittenFilter(GetOverwriteFilter(newSortFilterSetting));
}

SortFilterSetting MusicSelectModel::UpdateSortFilterSetting(const SortFilterSetting& newSortFilterSetting) {
    SortFilterSetting setting = GetValidatedSetting(newSortFilterSetting);
    UpdateSetting(setting);
    return setting;
}

void MusicSelectModel::ResetAll() {
    UpdateSortFilterSetting({_saveData->DefaultSortId(), SortDirection::Ascending, GetDefaultFilterValues()});
}

// ---- searches

Task<std::vector<int>> MusicSelectModel::AwaitNewestAsync(Task<std::vector<int>> search) {
    const int number = ++_searchCount;
    std::vector<int> musicIds = co_await search;
    if (number != _searchCount)
        throw OperationCanceled();
    co_return musicIds;
}

void MusicSelectModel::SetSearch(std::optional<std::vector<int>> musicIds, const std::string& keyword,
                                 const std::string& tag) {
    ++_searchCount;
    _filteredMusicIds = std::move(musicIds);
    if (_filteredMusicIds)
        std::ranges::sort(*_filteredMusicIds);
    Invalidate();
    SearchKeyword.SetValue(keyword);
    SelectedTag.SetValue(tag);
}

void MusicSelectModel::ClearSearch() { SetSearch(std::nullopt, "", ""); }

Task<> MusicSelectModel::SearchMusicAsync(std::string keyword) {
    std::optional<std::vector<int>> musicIds;
    if (!keyword.empty())
        musicIds = co_await AwaitNewestAsync(ApiClient::Create<IMusicTagService>().SearchMusicAsync(keyword));
    SetSearch(std::move(musicIds), keyword, "");
    ClearFolder();
}

Task<std::string> MusicSelectModel::SearchMusicByTagAsync(std::string tag) {
    if (tag == SelectedTag.Value())
        tag.clear();
    std::optional<std::vector<int>> musicIds;
    if (!tag.empty())
        musicIds = co_await AwaitNewestAsync(ApiClient::Create<IMusicTagService>().SearchMusicByTagAsync(tag));
    SetSearch(std::move(musicIds), "", tag);
    ClearFolder();
    co_return tag;
}

// ---- fixed songs

MusicSelectFilteredModel::MusicSelectFilteredModel(std::shared_ptr<MusicSelectSaveData> saveData,
                                                   const std::vector<int>& musicIds, ChartDifficulty difficulty)
    : _saveData(std::move(saveData)), _models(CreateChartsOfSongs(musicIds)) {
    _currentModel = FindChart(_models, [&](const ChartMaster& chart) { return chart.Difficulty == difficulty; });
    if (!_currentModel && !_models.empty())
        _currentModel = _models.front();
}

ChartList MusicSelectFilteredModel::CurrentFilteredData() const {
    ChartList charts = _models;
    KeepCharts(charts, [&](const ChartMaster& chart) { return chart.Difficulty == _currentModel->Master->Difficulty; });
    return charts;
}

bool MusicSelectFilteredModel::SwitchChartDifficulty(ChartDifficulty difficulty) {
    ChartPtr chart = _currentModel ? FindSibling(_models, *_currentModel, difficulty) : nullptr;
    if (!chart)
        return false;
    _currentModel = std::move(chart);
    _saveData->SetDifficulty(difficulty, false);
    return true;
}

void MusicSelectFilteredModel::RefreshChart(int chartId) {
    for (ChartPtr& chart : _models) {
        const bool isCurrent = chart == _currentModel;
        Rebuild(chart, chartId);
        if (isCurrent)
            _currentModel = chart;
    }
}

} // namespace Zav
