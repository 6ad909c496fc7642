#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// Whether the player has cleared the top floor.
bool HasClimbed(Player& player, int towerId);
/// The other accounts of this server that have.
std::vector<int64_t> GetOtherClimbers(Player& player, int towerId);

} // namespace LocalServer
