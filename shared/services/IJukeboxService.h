/*
 * Reads and sets the jukebox of a place. Only reading takes a user id; setting names no user.
 */
#pragma once
#include "shared/player/Enums.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IJukeboxService : Interface {
    static constexpr std::string_view Name = "IJukeboxService";

    METHOD(GetJukeboxIdAsync, int(JukeboxPlaceType place, int64_t userId))
    COMMAND(SetAsync, void(JukeboxPlaceType place, int jukeboxId))
};

} // namespace Shared
