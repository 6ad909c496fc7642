#pragma once
#include "client/data/player/RatingDetails.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// Whether a song counts for its season's rating.
ENUM(RatingCalculateStatus,
     NeverCalculated,          ///< no, and the season has ended
     NotCalculatedYet,         ///< no, but the season is running
     Calculating,              ///< yes, and the season is running
     Calculated,               ///< yes, and the season has ended
     CalculatingInTotalRating) ///< yes, in a season that sums up others

/// A song in a rating list.
struct UserRatingModel {
    ChartMaster::Row Chart;
    Shared::ClearInfo ClearInfo;
    int Rating = 0;
    RatingCalculateStatus CalculateStatus = RatingCalculateStatus::NeverCalculated;
};

/// The songs of a season, best first, each with its best chart. A single season also lists its unplayed songs, with
/// their easy charts. Charts without a row are skipped.
std::vector<UserRatingModel> GetRatingRows(const RatingMaster& season, const RatingDetails& details, DateTime now);
/// The season's rating, from what `GetRatingRows` returns.
int SumRatingRows(const RatingMaster& season, const std::vector<UserRatingModel>& rows);

} // namespace Zav
