#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/services/IJukeboxService.h"

namespace LocalServer {

FEATURE(Jukebox) {
    feature.Answer(&IJukeboxService::GetJukeboxIdAsync, [](Player& player, JukeboxPlaceType place, int64_t userId) {
        return Zarodor::Extensions::GetOrDefault(GetUser(player, userId).JukeboxInfos, place);
    });
    feature.Answer(&IJukeboxService::SetAsync, [](Player& player, JukeboxPlaceType place, int jukeboxId) {
        Require(!JukeboxMaster::Get(jukeboxId)->NeedParchase || player.data.JukeboxMusics().contains(jukeboxId));
        player.data.JukeboxInfos[place] = jukeboxId;
    });
}

} // namespace LocalServer
