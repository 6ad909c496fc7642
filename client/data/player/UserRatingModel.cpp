/*
 * Turns season ratings into a sorted song list with a status for each row, and sums the rows that
 * count. The order carries the meaning: the first MusicNumber rows count, so SumRatingRows needs
 * the list in the order in which GetRatingRows returned it.
 */
#include "client/data/player/UserRatingModel.h"

namespace Zav {

std::vector<UserRatingModel> GetRatingRows(const RatingMaster& season, const RatingDetails& details, DateTime now) {
    using enum RatingCalculateStatus;
    const bool isSingle = season.IsSingle();
    std::vector<UserRatingModel> rows;
    // A single season passes INT_MAX because it also lists the songs beyond MusicNumber, as not
    // counting.
    for (const auto& [seasonId, ratings] :
         LiveCalculator::CalcMusicHighScoreRatingsFromRatings(details, isSingle ? INT_MAX : season.MusicNumber))
        if (!isSingle || seasonId == season.Id)
            for (const auto& [chartId, rating] : ratings)
                if (auto chart = ChartMaster::GetOrDefault(chartId))
                    rows.push_back({.Chart = chart, .Rating = rating, .CalculateStatus = CalculatingInTotalRating});
    std::ranges::stable_sort(rows, std::greater(), &UserRatingModel::Rating);
    if (!isSingle)
        return rows;

    // Taken before the unplayed songs are added, so those never count: with 12 rated songs and a
    // MusicNumber of 20, only the first 12 rows do.
    const int counting = std::min(int(rows.size()), season.MusicNumber);
    for (const auto& music : season.GetMusics()) {
        const auto easy = ChartMaster::GetOrDefault(music->Id * 10 + int(ChartDifficulty::Easy));
        // Added after the sort and with rating 0, so unplayed songs stay at the end.
        if (easy && std::ranges::none_of(rows, [&](auto& row) { return row.Chart->MusicPrimaryKey == music->Id; }))
            rows.push_back({.Chart = easy});
    }
    const auto [counts, rests] =
        season.IsOpen(now) ? std::pair(Calculating, NotCalculatedYet) : std::pair(Calculated, NeverCalculated);
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i].CalculateStatus = int(i) < counting ? counts : rests;
    return rows;
}

int SumRatingRows(const RatingMaster& season, const std::vector<UserRatingModel>& rows) {
    int sum = 0;
    for (int i = 0; i < std::min(int(rows.size()), season.MusicNumber); ++i)
        sum += rows[size_t(i)].Rating;
    return sum;
}

} // namespace Zav
