/*
 * Lets the player pick a song for a live against one raid boss, then opens the deck screen for it.
 * The chosen chart and the boss are packed into a new LiveStartInfo, which is all that the next
 * screen receives.
 */
#include "client/scenes/events/raid/RaidAllStarMusicSelectPresenter.h"

#include "client/app/screens/OpenScreen.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/LiveStartRaidAllStarInfo.h"
#include "client/data/options/AssistOption.h"
#include "client/scenes/events/raid/RaidAllStarUnitDeckSelectPresenter.h"
#include "client/scenes/events/raid/RaidSpecialBossSelectPresenter.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"

COMPONENT(Zav::RaidAllStarMusicSelectPresenter)

namespace Zav {
namespace {

void ChooseDeck(const RaidBossMaster::Row& boss, const std::shared_ptr<ChartModel>& chart) {
    const auto live = std::make_shared<LiveStartInfo>();
    live->Charts = {chart};
    live->RaidBossMaster = boss;
    live->RaidAllStarInfo = std::make_shared<LiveStartRaidAllStarInfo>(boss);
    // The way back leads to the choice of special bosses, not to this song list, and carries the
    // boss's event as its term.
    live->WayBack = {.BackSceneType = &ClassOf<RaidSpecialBossSelectPresenter>(),
                     .ButtonText = DefinedGameTextType::AgainChallenge,
                     .BackSceneAvailableTerm = EventMaster::GetOrDefault(boss->EventId)};
    live->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    OpenScreenAsync<RaidAllStarUnitDeckSelectPresenter>(live).Forget();
}

} // namespace

Task<> RaidAllStarMusicSelectPresenter::InitializeAsync(RaidBossMaster::Row raidBossMaster) {
    _detailWindow->HideVantic();
    // The subscription is in place before the song module is awaited, so no decision made during
    // loading is missed. The boss is captured by value because the parameter ends with this
    // coroutine while the callback lives on.
    _detailWindow->OnDecide().Subscribe([this, boss = raidBossMaster](const std::shared_ptr<ChartModel>& chart) {
        _musicSelectModule->StopScroll();
        ChooseDeck(boss, chart);
    });
    co_await _musicSelectModule->InitializeAsync(_detailWindow);
    _titleHeaderModule->UpdateData(raidBossMaster->Name, DefinedGameTextType::MusicSelect);
}

} // namespace Zav
