#include "localserver/game/Feature.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IEventRaidService.h"

namespace LocalServer {
namespace {

/// No boss is ever beaten here, so each line shows its first boss whose term is running.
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

FEATURE(RaidBosses) { feature.Answer(&IEventRaidService::GetActiveSpecialBossesAsync, GetSpecialBosses); }

} // namespace LocalServer
