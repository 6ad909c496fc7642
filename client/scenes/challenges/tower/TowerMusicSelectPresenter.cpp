/*
 * Lets the player pick a song of one floor and carries the choice on to the deck screen.
 * InitializeAsync fills the song list from the floor's MusicIds, and a decision in the detail
 * window makes ChooseDeck build a new start info.
 */
#include "client/scenes/challenges/tower/TowerMusicSelectPresenter.h"

#include "client/app/screens/OpenScreen.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/LiveStartTowerInfo.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/options/AssistOption.h"
#include "client/scenes/challenges/tower/TowerDeckSelectPresenter.h"
#include "client/scenes/challenges/tower/TowerStageSelectPresenter.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"

COMPONENT(Zav::TowerMusicSelectPresenter)

namespace Zav {
namespace {

// Each decision gets its own LiveStartInfo and LiveStartTowerInfo, so a status changed during one
// live does not carry over to the next. The way back leads to the floors, not to this song list.
void ChooseDeck(const TowerStageListData& floor, const std::shared_ptr<ChartModel>& chart) {
    const auto live = std::make_shared<LiveStartInfo>();
    live->Charts = {chart};
    live->TowerInfo = std::make_shared<LiveStartTowerInfo>(floor);
    live->WayBack = {&ClassOf<TowerStageSelectPresenter>()};
    live->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    OpenScreenAsync<TowerDeckSelectPresenter>(live).Forget();
}

} // namespace

Task<> TowerMusicSelectPresenter::InitializeAsync(TowerStageListData data, std::shared_ptr<int> chosenChartId) {
    _detailWindow->HideVantic();
    // The floor is captured by value, because the handler runs after this coroutine's parameters
    // are gone.
    _detailWindow->OnDecide().Subscribe([this, data](const std::shared_ptr<ChartModel>& chart) {
        _musicSelectModule->StopScroll();
        ChooseDeck(data, chart);
    });
    // A saved difficulty that ranks above Expert is lowered to Expert; lower ones are kept.
    const auto difficulty = std::min(MusicSelectSaveData::Load().GetDifficulty(false), ChartDifficulty::Expert);
    co_await _musicSelectModule->InitializeAsFilteredAsync(_detailWindow, data.Master->MusicIds, difficulty,
                                                           chosenChartId);
    _titleHeaderModule->UpdateData(DefinedGameTextType::Tower, DefinedGameTextType::MusicSelect);
    co_await StandardSceneBase::InitializeAsync();
}

} // namespace Zav
