/*
 * Lists the bosses that the player has fought in a raid, as the server reports them. The list
 * opens at the scroll position kept in the shared context and then writes each change back to it,
 * so a later screen given the same context opens at the same place. If the event is over,
 * OrLeaveEventAsync deals with it before the list is filled.
 */
#include "client/scenes/events/raid/RaidParticipatedBossListPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/scenes/events/raid/RaidBossSelectList.h"
#include "client/scenes/events/raid/RunningRaid.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/services/IEventRaidService.h"

COMPONENT(Zav::RaidParticipatedBossListPresenter)

namespace Zav {

Task<> RaidParticipatedBossListPresenter::InitializeAsync(EventMaster::Row master, std::shared_ptr<Context> context) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Event, DefinedGameTextType::RaidLiveHistory);
    _master = master;
    const std::vector<RaidBossInfo> bosses =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventRaidService>().GetParticipatedBossesAsync(master->Id));
    std::vector<RaidBossSelectItem> items;
    // Bosses without a master row are left out. The drops stay empty in this list.
    for (const RaidBossInfo& boss : bosses)
        if (boss.Master())
            items.emplace_back(boss, std::vector<RaidBossDropInfo>());
    _raidBossSelectListView->Initialize();
    _raidBossSelectListView->SetList(std::move(items), context->ScrollPosition);
    // Begins after SetList has taken the saved position, so that the position of the unfilled list
    // does not overwrite it. The subscription holds the context by shared pointer and keeps it
    // alive.
    EveryChange(*this, [list = _raidBossSelectListView] {
        return list->GetContentPosition();
    }).Subscribe([context](float position) { context->ScrollPosition = position; });
}

/// Opens the running raid.
class RaidParticipatedBossListDebugStarter : public ZavDebugStarter<RaidParticipatedBossListPresenter> {
  protected:
    Task<> InitializeAsync(RaidParticipatedBossListPresenter& screen) override {
        // A new context makes the list start at position 0.
        return screen.InitializeAsync(GetRunningRaid(), std::make_shared<RaidParticipatedBossListPresenter::Context>());
    }
};

} // namespace Zav

COMPONENT(Zav::RaidParticipatedBossListDebugStarter)
