/*
 * Tells which music plays at a user's place and stores the player's own choice.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IJukeboxService.h"

namespace LocalServer {
namespace {

/// The music that a user chose for a place, or else its default. Made-up players have made their choice too.
int GetMusic(Player& player, JukeboxPlaceType place, int64_t userId) {
    // A stored 0 counts as no choice and leads on to the default.
    if (const int chosen = Zarodor::Extensions::GetOrDefault(GetUser(player, userId).JukeboxInfos, place))
        return chosen;
    if (IsMadeUp(userId)) {
        std::vector<int> ids;
        for (const auto& row : JukeboxMaster::GetList())
            if (IsValidTerm(*row, player.now))
                ids.push_back(row->Id);
        // Seeding with user and place gives the same pick on every visit, as long as the list of
        // valid music stays the same.
        if (!ids.empty())
            return Dice(uint64_t(userId), uint64_t(place)).Pick(ids);
    }
    const auto music = JukeboxMaster::GetDefaultMaster(place);
    // 0 means that the place has no default either.
    return music ? music->Id : 0;
}

} // namespace

FEATURE(Jukebox) {
    feature.Answer(&IJukeboxService::GetJukeboxIdAsync, GetMusic);
    feature.Answer(&IJukeboxService::SetAsync, [](Player& player, JukeboxPlaceType place, int jukeboxId) {
        // Music that needs a purchase is refused unless the player has it; other music can be set
        // freely.
        Require(!JukeboxMaster::Get(jukeboxId)->NeedParchase || player.data.JukeboxMusics().contains(jukeboxId));
        player.data.JukeboxInfos[place] = jukeboxId;
    });
}

} // namespace LocalServer
