#pragma once
#include "client/data/player/Player.h"

namespace Zav {

/// All cards of the player, in the order of their collection.
inline std::vector<std::shared_ptr<Card>> GetOwnedCards() {
    std::vector<std::shared_ptr<Card>> cards;
    for (const auto& [id, card] : Player::Data()->Cards())
        cards.push_back(card);
    return cards;
}

} // namespace Zav
