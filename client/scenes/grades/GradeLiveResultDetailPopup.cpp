/*
 * Fills one cell per chart of the current grade run and then opens the popup. ShowAsync reads the
 * run from GradeData: the start info at an index supplies the chart, and the live model at the
 * same index supplies the score, the counts and the remaining life. Where the model is null, the
 * cell shows a default score and zero life. The order of calls on a cell matters, because the
 * objects it shows decide which evaluation counts it lists.
 */
#include "client/scenes/grades/GradeLiveResultDetailPopup.h"

#include "client/live/results/LiveResultPanels.h"
#include "client/live/score/LiveModel.h"
#include "client/scenes/grades/GradeData.h"
#include "client/scenes/grades/GradeSaveData.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/DifficultyMedleyLabel.h"
#include "client/ui/music/MedleyChartView.h"
#include "client/ui/music/ScoreText.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "shared/masters/GradeMusicListMaster.h"

COMPONENT(Zav::GradeResultScoreCell)
COMPONENT(Zav::GradeLiveResultDetailPopup)

namespace Zav {

void GradeResultScoreCell::ShowJustPerfectObjects() {
    for (const auto& object : _justPerfectObjects)
        object->SetActive(true);
    _evaluationsLayoutGroup->SetSpacing(-1);
}

void GradeResultScoreCell::SetDifficulty(const std::vector<ChartDifficulty>& difficulties, bool isMedley) {
    _difficulty->gameObject().SetActive(!isMedley);
    _difficultyMedley->gameObject().SetActive(isMedley);
    if (isMedley)
        return _difficultyMedley->SetData(difficulties);
    // Only the single-chart label and the title bar depend on one difficulty. The colour index is
    // the difficulty minus one, held within the four colours: 2 gives colour 1, while 5 would give
    // 4 and is held at 3.
    const int difficulty = int(difficulties.at(0));
    _difficulty->SetData(difficulty);
    _titleBar->SetColor(GradeLiveConsts::MusicTextColor.at(size_t(std::clamp(difficulty - 1, 0, 3))));
}

void GradeResultScoreCell::SetMusic(const ChartMaster& chart, bool isSecret) {
    _jacket->SetDataAsync(chart, false, false, isSecret).Forget();
    PlayMarquee(*_musicTitle, isSecret ? "???" : chart.Music()->Name, _musicTitleLoopTextCanceller.Token());
}

void GradeResultScoreCell::SetScore(const LiveModel* model, ScoreViewType viewType) {
    const ScoreData data = model ? model->ToScoreData() : ScoreData();
    const int technicalScore = model ? model->TechnicalScore() : 0;
    _score->SetInt(viewType == ScoreViewType::TechnicalScore ? technicalScore : data.Score, viewType);
    // Reads the active state that ShowJustPerfectObjects leaves behind, so that call must come
    // before this one for the counts to match the visible rows.
    const EvaluationCounts counts =
        GetListedCounts(data.GetEvaluationCounts(), _justPerfectObjects.front()->IsActive());
    // Stops at the shorter list, so labels beyond the counts keep their text.
    for (size_t i = 0; i < std::min(counts.size(), _evaluations.size()); ++i)
        _evaluations[i]->SetText(std::to_string(counts[i]));
    _maxCombo->SetText(std::to_string(data.MaxCombo));
}

void GradeResultScoreCell::SetTensionValue(int value) { _tensionValue->SetText(std::to_string(value)); }

void GradeResultScoreCell::RemoveArrow() { _arrow->gameObject().SetActive(false); }

Task<> GradeLiveResultDetailPopup::ShowAsync(ScoreViewType scoreViewType) {
    SetTitle(DefinedGameTextType::GradeSingleMusicPopupTitle);
    const GradeData& run = GradeData::Current();
    const GradeMusicListMaster& grade = *run.gradeMaster;
    const int discovered = GradeSaveData::Load().GetDiscovered(grade.Id);
    // The first chart decides for every cell, so all cells list the same judgements.
    const bool showsJustPerfect = run.LiveModels.at(0) && ListsJustPerfect(*run.LiveModels[0]);
    for (size_t i = 0; i < _cells.size(); ++i) {
        GradeResultScoreCell& cell = *_cells[i];
        if (showsJustPerfect)
            cell.ShowJustPerfectObjects();
        cell.gameObject().SetActive(i < run.StartInfos.size());
        if (i >= run.StartInfos.size())
            continue;
        const ChartMaster& chart = *run.StartInfos[i]->Charts.at(0)->Master;
        const LiveModel* model = run.LiveModels.at(i).get();
        cell.SetDifficulty({chart.Difficulty}, false);
        cell.SetMusic(chart, grade.IsSecret(i, discovered));
        cell.SetScore(model, scoreViewType);
        cell.SetTensionValue(model ? model->HP() : 0);
        if (i + 1 == run.StartInfos.size())
            cell.RemoveArrow();
    }
    co_await AddCloseButtonAsync("Close");
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
