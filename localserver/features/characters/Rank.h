#pragma once
#include "localserver/game/Player.h"

namespace Shared {
struct CharacterMaster;
}

namespace LocalServer {

/// What a character's rank brings that was reached since `oldRank`. Stories are left out: the rank itself opens them.
std::vector<Reward> GetRankRewards(const Player& player, const CharacterMaster& character, int oldRank);

} // namespace LocalServer
