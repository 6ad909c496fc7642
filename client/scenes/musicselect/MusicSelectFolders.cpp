/*
 * Shows a folder as a cell with its label, chart count and lamp. `UpdateData` gets the charts from
 * the shared context, which applies the difficulty and fair-use limits, and `FolderLamp::Of`
 * reduces that same list to its weakest results.
 */
#include "client/scenes/musicselect/MusicSelectFolders.h"

#include "client/data/options/Option.h"
#include "client/ui/music/ClearInfoView.h"

COMPONENT(Zav::MusicSelectFolderCell)
COMPONENT(Zav::MusicSelectFolderListView)

namespace Zav {

ChartList MusicFolderContext::GetCharts(const MusicFolderModel& folder) const {
    ChartList charts = folder.Pick(MusicSelectModel->AllData());
    const bool isFairUseOnly = IsForceFairUseOnly || Option::Current().IsShowOnlyFairUseMusic;
    // With `BindSameMusic`, a song with four charts in the folder counts once; without it, four
    // times.
    std::erase_if(charts, [&](const ChartPtr& chart) {
        return (folder.BindSameMusic && chart->Master->Difficulty != CurrentDifficulty) ||
               (isFairUseOnly && !chart->Master->Music()->CanFairUse);
    });
    return charts;
}

FolderLamp FolderLamp::Of(const ChartList& charts, ScoreViewType scoreViewType) {
    // The early return keeps the starting values below, such as `INT_MAX`, from being taken for
    // results.
    if (charts.empty())
        return {};
    // Comparisons treat an empty optional as lower than any rank.
    FolderLamp lamp{Shared::ComboRank::SS, Shared::ScoreRank::SS, Shared::ClearRank::PerfectFullCombo, INT_MAX};
    // Each field has its own minimum, so a lamp can combine several charts. Clear counts of 5 and
    // 2 give 2, and a single chart without a score rank empties `ScoreRank`.
    for (const ChartPtr& chart : charts) {
        lamp.ComboRank = std::min(lamp.ComboRank, chart->ComboRank());
        lamp.ScoreRank = std::min(lamp.ScoreRank, chart->GetScoreRank(scoreViewType));
        lamp.ClearRank = std::min(lamp.ClearRank, chart->ClearInfo->ClearRank);
        lamp.ClearCount = std::min(lamp.ClearCount, chart->ClearInfo->ClearCount);
    }
    return lamp;
}

void MusicSelectFolderCell::UpdateData(const FolderPtr& model) {
    if (model)
        _model = model;
    if (!_model)
        return SetActive(false);
    _name->SetText(_model->Label());
    // Picked again even for an unchanged folder, because the difficulty and the fair-use option
    // may have changed.
    const ChartList charts = Context()->GetCharts(*_model);
    if (_musicCount)
        _musicCount->SetText(std::to_string(charts.size()));

    // A recycled cell must not keep another folder's lamp, so an empty folder hides it.
    const bool hasLamp = _model->HasLamp && !charts.empty();
    _clearInfoView->gameObject().SetActive(hasLamp);
    if (!hasLamp)
        return;
    const ViewTypeContainers& types = Context()->ViewTypes;
    const FolderLamp lamp = FolderLamp::Of(charts, types.ScoreType());
    _clearInfoView->UpdateData(lamp.ComboRank, lamp.ClearRank, lamp.ScoreRank, lamp.ClearCount, types.ScoreType(),
                               types.ClearType(), types.ComboRankType());
}

} // namespace Zav
