/*
 * Supplies the chart list with its sort keys and keeps the selected chart in step with the chosen
 * difficulty. The selection is stored as a chart id in `_selection`: Select writes it, and
 * GetSelectedChartModel translates it to the current difficulty when read. Changes to a record or
 * to the score type go through RefreshChart or UpdateScoreViewType, which also have the list
 * brought up to date.
 */
#include "client/scenes/musicselect/ChartListModel.h"

#include "client/data/music/MusicNameOrder.h"
#include "client/data/player/Player.h"

namespace Zav {

ChartPtr FindSibling(const ChartList& charts, const ChartModel& model, ChartDifficulty difficulty) {
    return FindChart(charts, [&](const ChartMaster& chart) {
        return chart.MusicPrimaryKey == model.Master->MusicPrimaryKey && chart.Difficulty == difficulty;
    });
}

// Replaces the pointer in place, so other holders of the old model keep the old one. A null chart
// is skipped.
void RebuildChart(ChartPtr& chart, int chartId) {
    if (chart && chart->Master->Id == chartId)
        chart = ChartModel::Create(chart->Master);
}

std::vector<SortItem<ChartPtr>> ChartListModel::CreateSortItems() const {
    return SortItem<ChartPtr>::CreateItems<MusicSortType>([this](MusicSortType type) { return GetSortKey(type); });
}

SortItem<ChartPtr>::KeyFunction ChartListModel::GetSortKey(MusicSortType type) const {
    // The key reads `_scoreViewType` when it is computed, so a new score type needs no new sort
    // items. It holds `this`, so the model must outlive it.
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
            // The remaining types index the trends, counted from NTS: NTS itself reads entry 0,
            // the next type entry 1. A type outside that range makes at() throw.
            return double(row.Trends().at(size_t(type) - size_t(NTS)));
        }
    };
}

ChartPtr ChartListModel::Find(int chartId) const {
    return FindChart(_charts, [chartId](const ChartMaster& chart) { return chart.Id == chartId; });
}

ChartPtr ChartListModel::ReplaceChartModel(const ChartModel& model, ChartDifficulty difficulty) const {
    return FindSibling(_charts, model, difficulty);
}

// If the stored chart has difficulty 3 and the current one is 4, the song's chart of difficulty 4
// is returned. A song without such a chart keeps the stored one. The result is null if the id is
// not in the list.
ChartPtr ChartListModel::GetSelectedChartModel() const {
    ChartPtr chart = Find(_selection->SelectedChartId);
    if (chart && chart->Master->Id > 0 && chart->Master->Difficulty != Difficulty())
        if (ChartPtr sibling = ReplaceChartModel(*chart, Difficulty()))
            return sibling;
    return chart;
}

void ChartListModel::Select(ChartPtr chart) {
    // The exchange stores the new id and yields the old one for the comparison. Picking the same
    // chart again thus saves nothing, unless its difficulty differs from the current one.
    const bool isNew = std::exchange(_selection->SelectedChartId, chart->Master->Id) != chart->Master->Id;
    if (const ChartDifficulty difficulty = chart->Master->Difficulty;
        difficulty != Difficulty() && difficulty != ChartDifficulty::None)
        _selection->SetDifficulty(difficulty, _isMedley);
    else if (isNew)
        _selection->Save();
}

void ChartListModel::SelectForcedChart() {
    const ChartPtr forced = _selection->ForceSelectChartId > 0 ? Find(_selection->ForceSelectChartId) : nullptr;
    if (!forced)
        return;
    Select(forced);
    // The filter may hide the forced chart, and then it is lifted so that the selection can be
    // seen.
    if (std::ranges::count(CurrentFilteredData(), forced) == 0)
        ListEverything();
}

// One matching rank is enough: with 1 and 3 chosen, a chart passes if item 1 or item 3 matches.
// Values beyond the items are ignored, and an empty choice lets nothing pass.
bool ChartListModel::PassesClearRanks(const ChartPtr& chart, int filterGroup) {
    const auto& ranks = AllFilterItems()[size_t(filterGroup)];
    return std::ranges::any_of(TryGetCurrentFilterValues(filterGroup), [&](int rank) {
        return size_t(rank) < ranks.size() && ranks[size_t(rank)].IsMatch(chart);
    });
}

void ChartListModel::RefreshChart(int chartId) {
    for (ChartPtr& chart : _charts)
        RebuildChart(chart, chartId);
    Invalidate();
}

void ChartListModel::UpdateScoreViewType(ScoreViewType type) {
    _scoreViewType = type;
    Reapply();
}

// Reading can change the setting: if it has too few groups for `index`, everything is reset first.
// An index that is still out of range then throws.
FilterSelection ChartListModel::TryGetCurrentFilterValues(int index) {
    if (size_t(index) >= CurrentSetting().OuterFilterValues().size())
        ResetAll();
    return CurrentSetting().OuterFilterValues().at(size_t(index));
}

SortFilterSetting ChartListModel::UpdateSortFilterSetting(const SortFilterSetting& newSortFilterSetting) {
    UpdateSetting(newSortFilterSetting);
    return newSortFilterSetting;
}

// The qualified name is needed, as a plain ResetAll would call itself.
void ChartListModel::ResetAll() { SortFilterModel::ResetAll(); }

} // namespace Zav
