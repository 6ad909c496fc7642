#pragma once
#include "shared/events/EventDataBase.h"

namespace Shared {

struct EventRankingInfo {
    std::vector<EventRank> AroundMeRankings;
    std::vector<EventRank> TopRankings;
    std::vector<EventRank> Borders; ///< the lowest ranks that earn each reward

    FIELDS(AroundMeRankings, TopRankings, Borders)
};

/// Keyed by aggregation and day; day 0 is a ranking of the whole event.
using EventRankings = OrderedMap<std::pair<int, int>, EventRankingInfo>;

} // namespace Shared
