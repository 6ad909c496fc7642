#pragma once
#include "shared/player/Card.h"

namespace Shared {

/// Chooses equipment for cards: for each spot, the item that increases their parameters the most.
class ClubItemRecommender {
  public:
    /// Writes one of the player's items for every spot where there is any; other spots stay. Items that work for the
    /// preferred unit, style or parameter come before all others; below 1 nothing is preferred.
    static void Calculate(const UserResponse& player, std::span<const std::shared_ptr<Card>> cards,
                          OrderedMap<int, int>& result, int unit = 0, int attribute = 0, int parameter = 0);
};

} // namespace Shared
