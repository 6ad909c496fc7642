/*
 * Finds the seasons, songs and ranks that belong to a rating. A total season gathers others
 * through IncludingRatings, and GetMusics finds a season's songs through RatingMusicMaster. There
 * are two separate rank lookups: one reads the reward rows of a season, the other the general rank
 * table for high score ratings.
 */
#include "shared/masters/RatingMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/RewardMaster.h"

using namespace Shared;

MASTER(RatingMaster)
MASTER(RatingMusicMaster)
MASTER(RatingRankMaster)
MASTER(RatingRewardMaster)

namespace Shared {

std::vector<RatingMaster::Row> RatingMaster::IncludingRatings(DateTime now) const {
    std::vector<Row> seasons;
    // The overall total takes every single season from the table and ignores its own list; other
    // rows use just the ids they list, skipping those without a row.
    if (IsAllTotal())
        seasons = Where([](auto& row) { return row->IsSingle(); }).ToList();
    for (int id : Ratings)
        if (auto season = GetOrDefault(id); season && !IsAllTotal())
            seasons.push_back(season);
    // Seasons that have ended stay in, since their results still count.
    std::erase_if(seasons, [&](const Row& season) { return season->StartDate > now; });
    return seasons;
}

std::vector<MusicMaster::Row> RatingMaster::GetMusics() const {
    std::vector<MusicMaster::Row> musics;
    for (auto& row : RatingMusicMaster::Where([this](auto& row) { return row->RatingId == Id; }))
        if (auto music = MusicMaster::GetOrDefault(row->MusicId)) // the song may have been removed
            musics.push_back(std::move(music));
    return musics;
}

std::vector<RatingMaster::Row> RatingMaster::GetOpenRating(DateTime now) {
    return Where([=](auto& row) { return row->IsOpen(now); }).ToList();
}

int RatingMaster::GetRatingRank(const RatingMaster& master, int ratingValue, MileageRank mileageRank) {
    int rank = 1;
    for (auto& row : RatingRewardMaster::GetList())
        if (row->RatingId == master.Id && row->RequireRating <= ratingValue &&
            (!master.VaryByMileage || row->MileageRank == mileageRank))
            rank = std::max(rank, row->RankId);
    return rank;
}

int RatingRankMaster::GetRatingRank(int rating) {
    int rank = 1;
    // The last match wins, so this relies on rows in rising order of Rate: with 0, 100 and 200 for
    // ranks 1 to 3, a rating of 150 ends at rank 2.
    for (auto& row : Where([=](auto& row) { return row->Rate <= rating; }))
        rank = row->Id;
    return rank;
}

RowOf<RewardMaster> RatingRewardMaster::Reward() const { return RewardMaster::Get(RewardMasterId); }

} // namespace Shared
