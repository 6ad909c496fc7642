#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// Lets `grow` change a card's level, skill or bond. Then it gives what the bond and the character's rank bring, and
/// returns that.
Inventory GrowCard(Player& player, Card& card, const std::function<void(Card&)>& grow);

} // namespace LocalServer
