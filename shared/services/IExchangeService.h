#pragma once
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IExchangeService : Interface {
    static constexpr std::string_view Name = "IExchangeService";

    /// How often the player took each offer.
    METHOD(GetLimitExchangeCountAsync, OrderedMap<int, int>())
    /// The votes for each offer.
    METHOD(GetPollingNumberAsync, OrderedMap<int, int>())
    COMMAND(ExchangeAsync, Inventory(int exchangeItemId, int exchangeCount))
};

} // namespace Shared
