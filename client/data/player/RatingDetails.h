#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveCalculator.h"
#include "shared/masters/RatingMaster.h"

namespace Zav {

/// What the player's songs are worth in a season, by season and chart. An open season counts the player's records, a
/// closed one what the server kept; one that adds up others has the details of each of them.
Task<OrderedMap<int, LiveCalculator::ChartRatings>> GetRatingDetailsAsync(RatingMaster::Row season);

} // namespace Zav
