#pragma once
#include "shared/events/EventRanking.h"
#include "shared/events/EventResponse.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IEventService : Interface {
    static constexpr std::string_view Name = "IEventService";

    /// Also grants what the event top shows: the rewards for points, and those for defeated bosses.
    METHOD(GetInfoAsync, EventInfo(int eventId))
    /// Keyed by aggregation and day; day 0 for those that are not daily.
    METHOD(GetRankingsAsync, OrderedMap<std::pair<int, int>, EventRankingInfo>(int eventId))
    /// Only the player's points and ranks.
    METHOD(GetDataForNavigationVoiceAsync, AnyEventData(int eventId))
    COMMAND(GetFreeRewardAsync, Inventory(int eventId))
};

} // namespace Shared
