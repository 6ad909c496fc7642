#pragma once
#include "localserver/game/Player.h"
#include "localserver/game/Refusal.h"
#include "shared/live/LiveModes.h"

namespace LocalServer {

/// Refuses a deck of 16 cards with repeated ones, or with cards that the player does not own or `accepts` rejects.
/// 0 is an empty slot.
template <class F> void RequireAllStarDeck(Player& player, const std::vector<int>& cardIds, F accepts) {
    Require(cardIds.size() == TowerStartRequest::CardCount);
    std::set<int> seen;
    for (int id : cardIds)
        Require(id == 0 || (accepts(player.GetCard(id)) && seen.insert(id).second));
}

} // namespace LocalServer
