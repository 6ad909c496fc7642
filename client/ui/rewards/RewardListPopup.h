#pragma once
#include "client/data/GameText.h"
#include "engine/core/Task.h"
#include "shared/player/Reward.h"

namespace Zav {

/// Lists what the player has received.
struct RewardListPopup {
    /// Completes when it is closed.
    static Task<> ShowAsync(GameText /*title*/, GameText /*message*/, std::vector<Reward> /*receivedItems*/) {
        NotBuilt("the popup with rewards");
    }
};

} // namespace Zav
