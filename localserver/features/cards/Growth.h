#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// Lets `grow` change a card's level, skill or bond. Then it grants the rewards for the bond and the character's rank,
/// and returns them.
Inventory GrowCard(Player& player, Card& card, const std::function<void(Card&)>& grow);

} // namespace LocalServer
