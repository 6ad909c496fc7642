/*
 * Lets the player pick the song for a tour's block and passes the choice on to the deck selection.
 * InitializeAsync keeps the block, connects the detail window and fills the list, either with the
 * songs that the tour admits or with the block's own one. Decide then packs the chart, the block
 * and the recovery flag into a LiveStartInfo, which carries them through the following screens.
 */
#include "client/scenes/challenges/quest/QuestMusicSelectPresenter.h"

#include "client/app/screens/OpenScreen.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/map/QuestMapModel.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"

COMPONENT(Zav::QuestMusicSelectPresenter)

namespace Zav {
namespace {

std::vector<int> FindMusics(const QuestMapMaster& map) {
    std::vector<int> ids;
    // A song has to pass all three tests: within its term, valid as a regular song, and admitted
    // by the tour. The result may be empty, which InitializeListAsync handles.
    for (const auto& music : MusicMaster::GetList())
        if (IsValidTerm(*music) && music->IsRegularValid() && map.Admits(*music))
            ids.push_back(music->Id);
    return ids;
}

} // namespace

Task<> QuestMusicSelectPresenter::InitializeAsync(std::shared_ptr<QuestMapModel> model, bool afterRecovery,
                                                  std::shared_ptr<int> chosenChartId) {
    _block = model->CurrentBlock().Master;
    _detailWindow->SetMovieModeButtonActive(false);
    _detailWindow->HideVantic();
    // Set only where the tour does not let the player choose, so that the song is given by the
    // block.
    _detailWindow->IsForceTemporarilyOwn = !model->CurrentMap->EnableMusicSelect;
    _detailWindow->OnDecide().Subscribe(
        [this, afterRecovery](const std::shared_ptr<ChartModel>& chart) { Decide(chart, afterRecovery); });
    co_await InitializeListAsync(*model, chosenChartId);
    // The shared header changes last, so that a failed load does not affect the previous screen.
    _titleHeaderModule->UpdateData(DefinedGameTextType::FreeLive, DefinedGameTextType::QuestMusicSelect);
    co_await StandardSceneBase::InitializeAsync();
}

Task<> QuestMusicSelectPresenter::InitializeListAsync(const QuestMapModel& model, std::shared_ptr<int> chosenChartId) {
    // A saved difficulty above Expert is lowered to Expert; lower ones stay as they are.
    const auto difficulty = std::min(MusicSelectSaveData::Load().GetDifficulty(false), ChartDifficulty::Expert);
    std::vector<int> musicIds;
    if (model.CurrentMap->EnableMusicSelect)
        musicIds = FindMusics(*model.CurrentMap);
    else if (const auto chart = ChartMaster::GetOrDefault(model.CurrentBlock().RealChartId()))
        musicIds = {chart->MusicPrimaryKey};
    // Reached if no song fits or the block's chart is not found. The list is then set up without a
    // filter.
    if (musicIds.empty())
        return _musicSelectModule->InitializeAsync(_detailWindow, {.IsRated = true});
    // The task is returned without being awaited, so model is read only before this point.
    return _musicSelectModule->InitializeAsFilteredAsync(_detailWindow, std::move(musicIds), difficulty,
                                                         std::move(chosenChartId));
}

void QuestMusicSelectPresenter::Decide(std::shared_ptr<ChartModel> chart, bool afterRecovery) {
    _musicSelectModule->ResetRecommend();
    _musicSelectModule->StopScroll();
    const auto live = std::make_shared<LiveStartInfo>();
    live->Charts = {std::move(chart)};
    live->QuestBlockMaster = _block;
    // The way back leads to the tour's map and not to this song selection.
    live->WayBack = {&ClassOf<QuestMapPresenter>()};
    live->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    live->IsQuestAfterRecovery = afterRecovery;
    // Not awaited, because Decide is called as a plain event handler.
    OpenScreenAsync<LiveDeckSelectPresenter>(live).Forget();
}

} // namespace Zav
