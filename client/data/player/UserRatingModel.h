#pragma once
#include "client/Namespace.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/RatingMaster.h"

namespace Zav {

/// Whether a song counts for its season's rating.
ENUM(RatingCalculateStatus,
     NeverCalculated,          ///< no, and the season is over
     NotCalculatedYet,         ///< no, but the season is open
     Calculating,              ///< yes, and the season is open
     Calculated,               ///< yes, and the season is over
     CalculatingInTotalRating) ///< yes, in a season that adds up others

/// A song in a list of ratings.
struct UserRatingModel {
    ChartMaster::Row Chart;
    Shared::ClearInfo ClearInfo;
    int Rating = 0;
    RatingCalculateStatus CalculateStatus = RatingCalculateStatus::NeverCalculated;
};

/// Ratings by season and chart.
using RatingDetails = OrderedMap<int, LiveCalculator::ChartRatings>;

/// The songs of a season, the best first, each with its best chart. A single season also lists its unplayed songs, by
/// their easy charts. Charts without a row are left out.
std::vector<UserRatingModel> GetRatingRows(const RatingMaster& season, const RatingDetails& details, DateTime now);
/// The season's rating, from what `GetRatingRows` returns.
int SumRatingRows(const RatingMaster& season, const std::vector<UserRatingModel>& rows);

} // namespace Zav
