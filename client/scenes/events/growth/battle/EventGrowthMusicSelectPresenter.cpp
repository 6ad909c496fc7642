#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"

#include "client/app/screens/OpenScreen.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/scenes/events/growth/battle/EventGrowthLiveDeckSelectPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "shared/events/GrowthMap.h"

COMPONENT(Zav::EventGrowthMusicSelectPresenter)

namespace Zav {
namespace {

Task<> LoadDeckSelectAsync(std::shared_ptr<ChartModel> chart, EventMaster::Row event,
                           std::shared_ptr<LiveStartGrowthInfo> battle) {
    const auto live = std::make_shared<LiveStartInfo>();
    live->Charts = {std::move(chart)};
    live->GrowthInfo = std::move(battle);
    live->WayBack = {&ClassOf<EventGrowthMapPresenter>(), DefinedGameTextType::EventGrowthBackToMap};
    return OpenScreenAsync<EventGrowthLiveDeckSelectPresenter>(live, event);
}

} // namespace

Task<> EventGrowthMusicSelectPresenter::LoadAsync(EventMaster::Row event, int battleEnemyId,
                                                  std::vector<GrowthMember> members) {
    const auto shared = std::make_shared<std::vector<GrowthMember>>(std::move(members));
    return OpenScreenAsync<EventGrowthMusicSelectPresenter>(event, battleEnemyId, shared);
}

Task<> EventGrowthMusicSelectPresenter::InitializeAsync(EventMaster::Row eventMaster, int battleEnemyId,
                                                        Members members) {
    const auto enemy = GrowthBattleEnemyMaster::Get(battleEnemyId);
    _titleHeaderModule->UpdateData(enemy->GetBattleName(), DefinedGameTextType::MusicSelect);
    _detailWindow->HideVantic();
    _detailWindow->OnDecide().Subscribe([=, this](const std::shared_ptr<ChartModel>& chart) {
        _musicSelectModule->StopScroll();
        LoadDeckSelectAsync(chart, eventMaster, std::make_shared<LiveStartGrowthInfo>(battleEnemyId, members)).Forget();
    });
    co_await _musicSelectModule->InitializeAsync(_detailWindow);
    co_await StandardSceneBase::InitializeAsync();
}

} // namespace Zav
