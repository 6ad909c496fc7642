#pragma once
#include "shared/player/Card.h"

namespace Shared {

/// A card in a deck, with the parameters that it contributes.
struct DeckMember {
    std::shared_ptr<Shared::Card> Card; ///< none in an empty slot
    std::array<int, 3> Parameters{};
    bool IsSupport = false;
};

} // namespace Shared
