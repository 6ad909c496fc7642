/*
 * Upgrades the stored state of the song list and saves changes to it. Migrate repairs filters
 * written by older versions, then stamps the record with the current version. The chart setters
 * write straight through Save, while resetting the tabs leaves saving to the caller.
 */
#include "client/data/music/MusicSelectSaveData.h"

#include "client/data/music/DifficultySelectModel.h"

TYPE_NAME(Zav::MusicSelectSaveData)
TYPE_NAME(Zav::MusicTabSaveData)

namespace Zav {
namespace {

// Relies on ObtainDiamond being the last filter type; a type added after it would fall outside the
// lists sized by this count.
constexpr size_t FilterGroupCount = size_t(MusicFilterType::ObtainDiamond) + 1;

/// Drops filter choices that no longer exist in this version.
FilterSelections MigrateFilters(FilterSelections filters, int version) {
    constexpr int ClearRankLimit = 5, DifficultyLimit = 6, OwnedLimit = 3;
    // Gives null for a group that is absent or has no choices, so the code below may read the last
    // element of the set without checking.
    const auto group = [&](MusicFilterType type) {
        return size_t(type) < filters.size() && !filters[size_t(type)].empty() ? &filters[size_t(type)] : nullptr;
    };
    // Before version 2, ranks from 5 up are dropped: {2, 5} becomes {2}, and {5} would become
    // empty, so it turns into {0}.
    if (auto* ranks = group(MusicFilterType::ClearRank); ranks && version < 2) {
        ranks->erase(ranks->lower_bound(ClearRankLimit), ranks->end());
        if (ranks->empty())
            *ranks = {0};
    }
    if (version >= 3)
        return filters;
    // Before version 3, a group with several difficulties is reset to {0}, even if each of them is
    // valid; so is a single one from 6 up.
    if (auto* difficulties = group(MusicFilterType::ChartDifficulty))
        if (difficulties->size() > 1 || *difficulties->rbegin() >= DifficultyLimit)
            *difficulties = {0};
    if (auto* owned = group(MusicFilterType::Owned); owned && *owned->rbegin() >= OwnedLimit)
        *owned = {0};
    return filters;
}

} // namespace

void MusicSelectSaveData::Migrate() {
    if (Version == 0)
        DisplayMode = MusicSelectDisplayMode::OneLine;
    auto& setting = SortFilterSetting;
    if (setting && Version < 3)
        setting = Zav::SortFilterSetting(setting->SortType(), setting->SortDirection(),
                                         MigrateFilters(setting->FilterValues(), Version));
    // Version 3 records without a setting get the default here, though their existing filters are
    // left alone above. A version 4 record without one stays without.
    if (!setting && Version <= 3)
        setting.emplace(DefaultSortId(), SortDirection::Ascending, FilterSelections(FilterGroupCount, {0}),
                        GetDefaultOverwriteFilter());
    Version = CurrentVersion;
    Save();
}

void ChartSelectSaveData::SetDifficulty(ChartDifficulty difficulty, bool isMedley) {
    if (difficulty == ChartDifficulty::None)
        return;
    (isMedley ? MedleyDifficulty : SingleDifficulty) = difficulty;
    Save();
}

void ChartSelectSaveData::ResetAndSaveRecommend() {
    ForceSelectChartId = 0;
    Save();
}

void ChartSelectSaveData::ResetTabAndFolderSelection() {
    SelectedFolderName = SelectedMainTabName = SelectedSubTabName = SelectedTag = SearchingWord = "";
}

std::vector<DifficultySelectModel>
MusicSelectSaveData::CreateDifficultySelectModels(const std::vector<int>& musicIds) const {
    std::vector<DifficultySelectModel> models;
    // The same difficulty is asked of every song, but each model may settle on another one. A song
    // without charts makes the constructor throw, which ends the whole call.
    for (int musicId : musicIds)
        models.emplace_back(musicId, GetDifficulty(musicIds.size() > 1));
    return models;
}

FilterOverwrites MusicSelectSaveData::GetDefaultOverwriteFilter() {
    FilterOverwrites overwrites(FilterGroupCount);
    overwrites[size_t(MusicFilterType::ChartDifficulty)] = overwrites[size_t(MusicFilterType::Owned)] =
        FilterSelection{0};
    return overwrites;
}

void MusicTabSaveData::SaveSkipTagTips(bool isSkipTagTips) {
    _isSkipTagTips = isSkipTagTips;
    Save();
}

} // namespace Zav
