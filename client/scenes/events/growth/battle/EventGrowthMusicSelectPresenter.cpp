#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"

#include "client/data/live/LiveStartInfo.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/growth/battle/EventGrowthLiveDeckSelectPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "shared/events/GrowthMap.h"

COMPONENT(Zav::EventGrowthMusicSelectPresenter)

namespace Zav {
namespace {

using Members = LiveStartGrowthInfo::Members;

/// The members of the run that waits for this battle. If the battle is over, the player returns to the event top, and
/// the task is cancelled.
Task<Members> AskForMembersAsync(EventMaster::Row event, int battleEnemyId) {
    const GrowthMapStatus run = co_await EventGrowthMapPresenter::AskForRunAsync(event);
    if (run.CheckFlag == GrowthCheckFlag::LiveBeforeCheck &&
        run.Blocks.at(size_t(run.CurrentBlockIndex)).ExtraInfo == battleEnemyId)
        co_return std::make_shared<std::vector<GrowthMember>>(run.Members);
    EventTopPresenter::BackToAsync(event).Forget();
    throw OperationCanceled();
}

template <class Screen> using Show = std::function<Task<>(Screen&, Members)>;

template <class Screen> Task<> ShowMembersAsync(Ptr<Screen> screen, Task<Members> members, Show<Screen> show) {
    const Members current = co_await std::move(members);
    co_await show(*screen, current);
}

/// Opens a screen before a battle with the run's members. When the player comes back to it, they are asked for again.
template <class Screen>
Task<> OpenWithMembersAsync(EventMaster::Row event, int battleEnemyId, Members members, Show<Screen> show) {
    const auto first = std::make_shared<Members>(std::move(members));
    return SceneManager::LoadSceneAsync<Screen>([=](Screen& screen) {
        const Members known = std::exchange(*first, nullptr);
        return ShowMembersAsync<Screen>(screen, known ? Done(known) : AskForMembersAsync(event, battleEnemyId), show);
    });
}

Task<> LoadDeckSelectAsync(std::shared_ptr<ChartModel> chart, EventMaster::Row event, int battleEnemyId,
                           Members members) {
    const auto live = std::make_shared<LiveStartInfo>();
    live->Charts = {std::move(chart)};
    live->WayBack = {&ClassOf<EventGrowthMapPresenter>(), DefinedGameTextType::EventGrowthBackToMap};
    return OpenWithMembersAsync<EventGrowthLiveDeckSelectPresenter>(
        event, battleEnemyId, std::move(members), [=](auto& screen, const Members& current) {
            live->GrowthInfo = std::make_shared<LiveStartGrowthInfo>(battleEnemyId, current);
            return screen.InitializeAsync(live, event);
        });
}

} // namespace

Task<> EventGrowthMusicSelectPresenter::LoadAsync(EventMaster::Row event, int battleEnemyId,
                                                  std::vector<GrowthMember> members) {
    return OpenWithMembersAsync<EventGrowthMusicSelectPresenter>(
        event, battleEnemyId, std::make_shared<std::vector<GrowthMember>>(std::move(members)),
        [=](auto& screen, const Members& current) { return screen.InitializeAsync(event, battleEnemyId, current); });
}

Task<> EventGrowthMusicSelectPresenter::InitializeAsync(EventMaster::Row eventMaster, int battleEnemyId,
                                                        Members members) {
    const auto enemy = GrowthBattleEnemyMaster::Get(battleEnemyId);
    _titleHeaderModule->UpdateData(enemy->GetBattleName(), DefinedGameTextType::MusicSelect);
    _detailWindow->HideVantic();
    _detailWindow->OnDecide().Subscribe([=, this](const std::shared_ptr<ChartModel>& chart) {
        _musicSelectModule->StopScroll();
        LoadDeckSelectAsync(chart, eventMaster, battleEnemyId, members).Forget();
    });
    co_await _musicSelectModule->InitializeAsync(_detailWindow);
    co_await StandardSceneBase::InitializeAsync();
}

} // namespace Zav
