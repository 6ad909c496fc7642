#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveCalculator.h"
#include "shared/masters/RatingMaster.h"

namespace Zav {

/// The ratings of the player's songs in a season, by season and chart. A running season is calculated from the player's
/// records, and a finished one is requested from the server. A total season includes the details of each season in it.
Task<OrderedMap<int, LiveCalculator::ChartRatings>> GetRatingDetailsAsync(RatingMaster::Row season);

} // namespace Zav
