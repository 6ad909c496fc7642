#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// What a user hides from others. A few made-up players hide things too.
std::vector<ProfileAccessType> GetHiddenFromOthers(Player& player, int64_t userId);
bool IsHiddenFromOthers(Player& player, int64_t userId, ProfileAccessType type);

} // namespace LocalServer
