#pragma once
#include "shared/masters/RatingMaster.h"

namespace Shared {

/// The rewards of a season that apply to a player of this mileage rank, in table order.
inline std::vector<RatingRewardMaster::Row> GetRatingRewards(const RatingMaster& season, MileageRank mileageRank) {
    std::vector<RatingRewardMaster::Row> rewards;
    for (const auto& row : RatingRewardMaster::GetList())
        if (row->RatingId == season.Id && (!season.VaryByMileage || row->MileageRank == mileageRank))
            rewards.push_back(row);
    return rewards;
}

/// How much rating is missing to the next reward; none after the last.
inline std::optional<int> GetRatingToNextReward(const RatingMaster& season, MileageRank mileageRank, int rating) {
    std::optional<int> missing;
    for (const auto& row : GetRatingRewards(season, mileageRank))
        if (row->RequireRating > rating)
            missing = std::min(missing.value_or(INT_MAX), row->RequireRating - rating);
    return missing;
}

} // namespace Shared
