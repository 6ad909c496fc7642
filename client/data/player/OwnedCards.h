#pragma once
#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// All cards of the player that the game knows, in the order of their collection.
inline std::vector<std::shared_ptr<Card>> GetOwnedCards() {
    std::vector<std::shared_ptr<Card>> cards;
    for (const auto& [id, card] : Player::Data()->Cards())
        if (CardMaster::GetOrDefault(id))
            cards.push_back(card);
    return cards;
}

} // namespace Zav
