/*
 * Links raves and seasons through the season table. The first row listed for a season decides
 * which event holds its points, so reordering the rows can move them.
 */
#include "shared/events/RaveSeason.h"

#include "shared/masters/EventRaveMasters.h"

namespace Shared {

int FindRaveSeason(int eventId) {
    const auto season = EventRaveSeasonMaster::FirstOrDefault([=](auto& row) { return row->EventId == eventId; });
    return season ? season->SeasonId : 0;
}

EventAggregationBaseMaster::Row FindRaveSeasonAggregation(int seasonId) {
    const auto first = EventRaveSeasonMaster::FirstOrDefault([=](auto& row) { return row->SeasonId == seasonId; });
    return first ? first->Event()->GetAggregationOrDefault(EventAggregationType::RaveSeasonPoint) : nullptr;
}

} // namespace Shared
