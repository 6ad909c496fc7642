// The items of the board game, and the skills that members have learned.
#include "localserver/features/sugoroku/Run.h"
#include "localserver/game/Feature.h"
#include "shared/services/ISugorokuService.h"

namespace LocalServer {
namespace {

SugorokuItemStatusesResponse GetStatuses(Player& player, int mapId) {
    return {.ItemUseStatuses = RequireRun(player, mapId).itemUseStatuses,
            .SkillMemoryInfos = player.State<SugorokuState>().memories};
}

} // namespace

FEATURE(SugorokuItems) { feature.Answer(&ISugorokuService::GetItemStatusesAsync, GetStatuses); }

} // namespace LocalServer
