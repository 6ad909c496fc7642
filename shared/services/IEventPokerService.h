#pragma once
#include "shared/events/EventPoker.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventPokerService : Interface {
    static constexpr std::string_view Name = "IEventPokerService";

    /// The indices of the cards to exchange; empty to keep all.
    COMMAND(ConfirmHoldOrChangeAsync, EventPokerHoldOrChangeResponse(std::vector<int> changeCardsIndex))
    COMMAND(PokerFoldAsync, EventPokerFoldResponse(int eventId))
};

} // namespace Shared
