#pragma once
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Shared {

// A season spans several raves. Its points count in the first one's aggregation of that type.

/// The season to which a rave belongs, or 0.
int FindRaveSeason(int eventId);
/// Null without such a season.
EventAggregationBaseMaster::Row FindRaveSeasonAggregation(int seasonId);

} // namespace Shared
