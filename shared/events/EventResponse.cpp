/*
 * Lists the fields of the event responses and gives access to the common part of any event's data.
 */
#include "shared/events/EventResponse.h"

namespace Shared {

DEFINE_FIELDS(EventResponse, EventId, EventData, ParameterBonusPoint, LastRewardRequiredPoints, PointDetails,
              TimeEfficiencyCoefficient)

DEFINE_FIELDS(EventInfo, EventData, AffectedStocks, LastRewardRequiredPoints, MissionRewardCount, Information,
              HasFreeReward, TotalPlayersScoreData)

EventDataBase* BaseOf(AnyEventData& data) {
    // Alternatives that do not derive from `EventDataBase` give null. The reference must be
    // removed first, or the base test would always fail.
    return std::visit(
        [](auto& chosen) -> EventDataBase* {
            if constexpr (std::is_base_of_v<EventDataBase, std::remove_reference_t<decltype(chosen)>>)
                return &chosen;
            else
                return nullptr;
        },
        data);
}

} // namespace Shared
