/*
 * Reads and deals the bingo cards of an event. Reading needs only the event, while dealing also
 * takes a card type and returns the inventory with the new card.
 */
#pragma once
#include "shared/events/Enums.h"
#include "shared/events/EventBingo.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventBingoService : Interface {
    static constexpr std::string_view Name = "IEventBingoService";

    METHOD(GetBingoCardAsync, BingoCardTypeData(int eventId))
    /// Deals the next card.
    COMMAND(UpdateBingoCardAsync, std::pair<BingoModel, Inventory>(int eventId, BingoCardType cardType))
    COMMAND(SetAutoNextBingoCardTypeAsync, void(int eventId, BingoCardType cardType))
};

} // namespace Shared
