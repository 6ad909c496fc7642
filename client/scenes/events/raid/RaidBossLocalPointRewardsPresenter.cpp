/*
 * Shows the rewards of one boss at a time and lets arrows move through the bosses in the loaded
 * points. UpdateView stores the shown boss in the shared context, from which GetNeighbour and
 * LoadBossSelect read it. The boss selection opened from here writes to the same context, so a
 * screen initialized with it again starts at the boss chosen there.
 */
#include "client/scenes/events/raid/RaidBossLocalPointRewardsPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/RaidBossSelectSaveData.h"
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"
#include "client/scenes/events/raid/RaidLettering.h"
#include "client/scenes/events/raid/RaidLocalPoints.h"
#include "client/scenes/events/raid/RunningRaid.h"
#include "shared/masters/RaidBossMaster.h"

COMPONENT(Zav::RaidBossLocalPointRewardsPresenter)

namespace Zav {

Task<> RaidBossLocalPointRewardsPresenter::InitializeAsync(EventMaster::Row master, std::shared_ptr<Context> context) {
    _master = master;
    _context = context;
    _localPoints = co_await LoadRaidLocalPointsAsync(master);
    _localPointRewardsView->Initialize(_localPoints, false);
    // Covers the default id 0 as well as a boss that is not in the points: the first entry in id
    // order takes its place. With no points at all the id stays as it is, and UpdateView treats it
    // as unknown.
    if (!_localPoints.contains(context->DisplayBossId) && !_localPoints.empty())
        context->DisplayBossId = _localPoints.begin()->first;
    UpdateView(context->DisplayBossId);

    // The neighbour is worked out on the click, not here, since it depends on the boss shown by
    // then.
    for (const auto& [arrow, step] : {std::pair(_leftArrow, -1), std::pair(_rightArrow, 1)})
        AddSE(arrow->OnClick(), OutgameSE::Select).Subscribe([this, step = step] { UpdateView(GetNeighbour(step)); });
    AddSE(_soloLiveButton->OnClick()).Subscribe([this] { LoadBossSelect(false); });
    AddSE(_multiLiveButton->OnClick()).Subscribe([this] { LoadBossSelect(true); });
    co_await EventSceneBase::InitializeAsync();
    co_await OverwriteLetteringAsync(master->Id, {{_eventRaidSoloTextImage, RaidResourceType::SoloRaidButton},
                                                  {_eventRaidMultiTextImage, RaidResourceType::MultiRaidButton}});
}

// With bosses 3, 5 and 8 in the map and 5 on display, a step of -1 gives 3 and a step of 1 gives
// 8; from 8, a step of 1 gives 0. The checks suit steps of one place only, as a longer step could
// run past either end.
int RaidBossLocalPointRewardsPresenter::GetNeighbour(int step) const {
    auto boss = _localPoints.find(_context->DisplayBossId);
    if (boss == _localPoints.end() || (step < 0 && boss == _localPoints.begin()))
        return 0;
    std::advance(boss, step);
    return boss == _localPoints.end() ? 0 : boss->first;
}

// An unknown id disables the live buttons and hides the cell, but leaves the context on the id it
// had.
void RaidBossLocalPointRewardsPresenter::UpdateView(int bossId) {
    const bool isKnown = _localPoints.contains(bossId);
    for (const auto& button : {_soloLiveButton, _multiLiveButton})
        button->SetInteractable(isKnown);
    _cellView->gameObject().SetActive(isKnown);
    if (isKnown) {
        // Has to be stored before the arrows are set below, because GetNeighbour starts from this
        // id.
        _context->DisplayBossId = bossId;
        const int points = _localPoints.at(bossId);
        _titleHeaderModule->UpdateData(DefinedGameTextType::RaidLocalPointName, RaidBossMaster::Get(bossId)->Name);
        _cellView->UpdateData({bossId, points});
        _localPointRewardsView->Show(RaidBossLocalPointGroupMaster::GetSingleBossBonusDetailMasters(bossId), points);
    }
    _leftArrow->SetInteractable(GetNeighbour(-1) != 0);
    _rightArrow->SetInteractable(GetNeighbour(1) != 0);
}

void RaidBossLocalPointRewardsPresenter::SetSelectBoss(int bossId, Context& context) {
    context.DisplayBossId = bossId;
    // The room of the boss is saved, not its id, because the boss selection looks for its first
    // boss by room.
    auto record = RaidBossSelectSaveData::Load();
    record.SelectRoomId = RaidBossMaster::Get(bossId)->RoomId;
    record.Save();
}

void RaidBossLocalPointRewardsPresenter::LoadBossSelect(bool isMulti) {
    SetSelectBoss(_context->DisplayBossId, *_context);
    // The callback holds the context and not this screen, so it can still run once the screen is
    // gone. It is subscribed before InitializeAsync because the selection already publishes its
    // first boss during that call.
    SceneManager::LoadSceneAsync<RaidBossSelectPresenter>([master = _master, context = _context,
                                                           isMulti](RaidBossSelectPresenter& screen) {
        screen.OnSelect().Subscribe([context](int bossId) { context->DisplayBossId = bossId; }).AddTo(screen);
        return screen.InitializeAsync(master, isMulti);
    }).Forget();
}

/// Opens the running raid.
class RaidBossLocalPointRewardsDebugStarter : public ZavDebugStarter<RaidBossLocalPointRewardsPresenter> {
  protected:
    Task<> InitializeAsync(RaidBossLocalPointRewardsPresenter& screen) override {
        return screen.InitializeAsync(GetRunningRaid(),
                                      std::make_shared<RaidBossLocalPointRewardsPresenter::Context>());
    }
};

} // namespace Zav

COMPONENT(Zav::RaidBossLocalPointRewardsDebugStarter)
