#include "localserver/game/Feature.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/services/IJukeboxService.h"

namespace LocalServer {

FEATURE(Jukebox) {
    feature.Answer(&IJukeboxService::SetAsync, [](Player& player, JukeboxPlaceType place, int jukeboxId) {
        Require(!JukeboxMaster::Get(jukeboxId)->NeedParchase || player.data.JukeboxMusics().contains(jukeboxId));
        player.data.JukeboxInfos[place] = jukeboxId;
    });
}

} // namespace LocalServer
