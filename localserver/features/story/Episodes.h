#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// An episode was read to its end, or skipped.
struct EpisodeRead {
    EpisodeCategory category;
    int id;
    bool isFirstTime;
};

/// The player's record of an episode; a locked one is added when there is none.
Episode& GetEpisode(Player& player, EpisodeCategory category, int id);

} // namespace LocalServer
