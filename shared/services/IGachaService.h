#pragma once
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IGachaService : Interface {
    static constexpr std::string_view Name = "IGachaService";

    COMMAND(ResetAuditionAsync, Inventory(int gachaDrawId))
    /// Stores the choice as it is, so it needs no token.
    METHOD(UpdateRemasterGachaPickedCardsAsync, void(int gachaId, std::vector<int> cardIds))
};

} // namespace Shared
