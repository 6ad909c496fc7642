#pragma once
#include "client/Namespace.h"
#include "shared/player/Card.h"

namespace Zav {

/// The screen of one of the player's cards.
struct CardDetailPresenter {
    /// Leaves for it.
    static void Load(std::shared_ptr<Card> /*card*/) { NotBuilt("the screen with the details of a card"); }
};

} // namespace Zav
