/*
 * Medley events add no player data to the common ranks; setlist rankings pair points with ranks.
 */
#pragma once
#include "shared/events/EventDataBase.h"

namespace Shared {

struct EventMedleyData : EventDataBase {
    static constexpr EventType UnionTag = EventType::Medley;
};

struct SetlistRankingData {
    int EventPoint = 0;
    OrderedMap<int, EventRank> Ranks; ///< by aggregation

    FIELDS(EventPoint, Ranks)
};

} // namespace Shared
