#include "localserver/Services.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IEventRaidService.h"
#include "shared/services/IVadozaderService.h"

namespace LocalServer {
namespace {

/// Nobody is beaten here: of each line of bosses the first one is there whose time it is.
RaidActiveBossesResponse GetSpecialBosses(Player& player, int eventId) {
    RaidActiveBossesResponse active;
    for (auto& line : RaidSpecialBossMaster::GetList())
        for (int id : line->BossIds)
            if (auto boss = RaidBossMaster::GetOrDefault(id);
                line->EventId == eventId && boss && IsValidTerm(*boss, player.now)) {
                active.Bosses.push_back({.BossId = id, .Number = 1, .Hp = boss->Hp, .BeforeHp = boss->Hp});
                break;
            }
    return active;
}

} // namespace

void Services::AddEvents() {
    players.On(&IEventRaidService::GetActiveSpecialBossesAsync, GetSpecialBosses);

    // Nobody takes part in the fan activity.
    players.On(&IVadozaderService::GetSelfGlobalStatusAsync,
               [](Player&) { return std::optional<VadozaderSelfGlobalStatusResponse>(); });
    players.On(&IVadozaderService::GetAvailablePlayCountAsync,
               [](Player&) { return std::optional<VadozaderPlayCountData>(); });
}

} // namespace LocalServer
