#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// Lets `grow` change a card's level, skill or bond. Then it grants the rewards for the bond and the character's rank,
/// and returns them.
Inventory GrowCard(Player& player, Card& card, const std::function<void(Card&)>& grow);
/// The same for calls whose answer has no place for the rewards. Those that are no stocks go to the present box.
void GrowCardSilently(Player& player, Card& card, const std::function<void(Card&)>& grow);

/// Raises the level as far as the card's limit allows. The rest of the experience counts after the next limit break.
void AddCardExperience(Card& card, int64_t exp);

} // namespace LocalServer
