#pragma once
#include "client/data/GameText.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Task.h"
#include "shared/player/ClubItem.h"

namespace Zav {

/// Lists equipment with its effects.
struct ClubItemListPopUp {
    /// Those that stand in a club, by spot.
    static Task<> ShowItemsAsync(GameText /*title*/, OrderedMap<int, std::shared_ptr<ClubItem>> /*items*/) {
        NotBuilt("the list of club items");
    }
    /// That which works for a deck, by spot: with a note on how it is chosen, and a button that leads to upgrading it.
    static Task<> ShowEffectItemsAsync(GameText /*title*/, OrderedMap<int, std::shared_ptr<ClubItem>> /*items*/) {
        NotBuilt("the list of club items");
    }
};

} // namespace Zav
