#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// Whether the player has cleared the top floor.
bool HasClimbed(Player& player, int towerId);

} // namespace LocalServer
