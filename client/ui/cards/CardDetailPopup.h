#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Card.h"

namespace Zav {

/// Everything about a card that the player does not own.
struct CardDetailPopup {
    static Task<> ShowAsync(std::shared_ptr<Card> /*card*/) { NotBuilt("the popup with the details of a card"); }
};

} // namespace Zav
