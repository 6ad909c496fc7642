#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// The parts of a profile that a user hides from others. A few made-up players hide some, too.
std::vector<ProfileAccessType> GetHiddenFromOthers(Player& player, int64_t userId);
bool IsHiddenFromOthers(Player& player, int64_t userId, ProfileAccessType type);

} // namespace LocalServer
