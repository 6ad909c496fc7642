#pragma once
#include "localserver/game/Player.h"

namespace Shared {
struct CharacterMaster;
}

namespace LocalServer {

/// The rewards for a character's ranks above `oldRank`, without stories, which the rank itself unlocks.
std::vector<Reward> GetRankRewards(const Player& player, const CharacterMaster& character, int oldRank);

} // namespace LocalServer
