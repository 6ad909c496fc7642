#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/masters/MusicMaster.h"

namespace Shared {

struct RewardMaster;

/// A season in which the best scores of some songs count together; or one that adds up others.
struct RatingMaster : MasterBase<int, RatingMaster> {
    int Id = 0;
    std::string Name;
    DateTime StartDate;
    DateTime EndDate;
    std::vector<int> Ratings; ///< the seasons that it adds up
    int MusicNumber = 0;      ///< how many songs count
    bool VaryByMileage = false;

    bool IsOpen(DateTime now) const { return StartDate <= now && now < EndDate; }
    bool IsAllTotal() const { return Id == 1; }
    bool IsSingle() const { return !IsAllTotal() && Ratings.empty(); }
    /// The included seasons that have begun.
    std::vector<Row> IncludingRatings(DateTime now) const;
    std::vector<MusicMaster::Row> GetMusics() const;

    static std::vector<Row> GetOpenRating(DateTime now);
    /// The highest rank that a value reaches there; 1 when it reaches none.
    static int GetRatingRank(const RatingMaster& master, int ratingValue, MileageRank mileageRank);

    FIELDS(Id, Name, StartDate, EndDate, Ratings, MusicNumber, VaryByMileage)
};

/// The songs of a season.
struct RatingMusicMaster : MasterBase<std::tuple<int, int>, RatingMusicMaster> {
    int RatingId = 0;
    int MusicId = 0;

    FIELDS(RatingId, MusicId)
};

struct RatingRankMaster : MasterBase<int, RatingRankMaster> {
    int Id = 0;
    std::string Name;
    int Rate = 0; ///< the high score rating that reaches it

    /// The last rank that a high score rating reaches; 1 when it reaches none.
    static int GetRatingRank(int rating);

    FIELDS(Id, Name, Rate)
};

struct RatingRewardMaster : MasterBase<int, RatingRewardMaster> {
    int Id = 0;
    int RatingId = 0;
    int RankId = 0;
    Shared::MileageRank MileageRank = MileageRank::Normal;
    int RequireRating = 0;
    int RewardMasterId = 0;

    RatingMaster::Row Rating() const { return RatingMaster::Get(RatingId); }
    RatingRankMaster::Row Rank() const { return RatingRankMaster::Get(RankId); }
    RowOf<RewardMaster> Reward() const;

    FIELDS(Id, RatingId, RankId, MileageRank, RequireRating, RewardMasterId)
};

} // namespace Shared
