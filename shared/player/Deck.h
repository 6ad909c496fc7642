#pragma once
#include "engine/core/Fields.h"
#include "shared/Namespace.h"

namespace Shared {

struct Deck {
    static constexpr int MaxDeckCount = 15;
    static constexpr int MainCardInDeckCount = 4;

    int DeckId = 0;
    std::string Name;
    std::vector<int> CardIds; ///< the main cards, then the support cards; 0 is an empty slot
    int DjPositionIndex = 0;

    FIELDS(DeckId, Name, CardIds, DjPositionIndex)
};

} // namespace Shared
