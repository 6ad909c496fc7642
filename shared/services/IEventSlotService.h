/*
 * Plays the slot of an event with a draw multiplier, and extends its bonus time, which also
 * returns the inventory.
 */
#pragma once
#include "shared/events/EventSlot.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventSlotService : Interface {
    static constexpr std::string_view Name = "IEventSlotService";

    COMMAND(PlaySlotAsync, SlotResult(int eventId, int drawMultiplier))
    COMMAND(ExtendBonusTimeAsync, std::pair<Inventory, SlotBonusTime>(int eventId, int extendCount))
};

} // namespace Shared
