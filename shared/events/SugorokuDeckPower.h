#pragma once
#include "shared/player/DeckParameterDetail.h"
#include "shared/player/UserResponse.h"

namespace Shared {

/// What a live against an opponent forbids.
struct SugorokuDeckLimits {
    bool ForbidsClubItems = false;
    bool ForbidsPassiveSkills = false;
};

/// The power of a deck of the board game: the main cards in full and a quarter of the support. Null cards are empty
/// slots. `clubItems` receives those that help the most, by spot.
DeckParameterDetail GetSugorokuDeckPower(const UserResponse& player, const std::vector<std::shared_ptr<Card>>& cards,
                                         OrderedMap<int, int>& clubItems, SugorokuDeckLimits limits = {});

} // namespace Shared
