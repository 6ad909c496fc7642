#pragma once
#include "client/data/player/Player.h"

namespace Zav {

/// Adopts cards that have grown on the board. The deck panel and all other screens follow.
struct SugorokuCardPowerUpReflector {
    static void ReflectCardParameter(const CardsById& updateCards) { Player::UpdateCards(updateCards); }
};

} // namespace Zav
