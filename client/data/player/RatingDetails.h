#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveCalculator.h"
#include "shared/masters/RatingMaster.h"

namespace Zav {

/// Ratings by season and chart.
using RatingDetails = OrderedMap<int, LiveCalculator::ChartRatings>;

/// The ratings of the player's songs in a season. A running season is calculated from the player's records, and a
/// finished one is requested from the server. A total season includes the details of each season in it.
Task<RatingDetails> GetRatingDetailsAsync(RatingMaster::Row season);

} // namespace Zav
