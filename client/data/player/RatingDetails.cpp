/*
 * Gathers chart ratings by season from two sources: the player's own clear records for seasons
 * that are open, and a single server request for all closed ones. Both turn scores into ratings
 * with the same function, so the two kinds can stand side by side in one result.
 */
#include "client/data/player/RatingDetails.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/ILiveService.h"

namespace Zav {
namespace {

using LiveCalculator::ChartRatings;

/// The best chart of each song.
ChartRatings RateRecords(const RatingMaster& season) {
    OrderedMap<int, std::pair<int, int>> best; // (score, chart id) by song
    for (auto& [chartId, info] : Player::Data()->ChartClearInfos) {
        auto chart = ChartMaster::GetOrDefault(chartId);
        if (!chart || !info || info->SoloScore < 1 || info->ClearRank == ClearRank::NotClear ||
            !RatingMusicMaster::GetOrDefault({season.Id, chart->MusicPrimaryKey}))
            continue;
        // A new entry starts with score 0. Scores below 1 were skipped above, so a song's first
        // record replaces it, and on a tie the chart found first stays.
        auto& [score, id] = best[chart->MusicPrimaryKey];
        if (info->SoloScore > score)
            score = info->SoloScore, id = chartId;
    }
    ChartRatings ratings;
    for (auto& [music, record] : best)
        ratings[record.second] = LiveCalculator::CalcNewChartHighScoreRating(record.first);
    return ratings;
}

} // namespace

Task<RatingDetails> GetRatingDetailsAsync(RatingMaster::Row season) {
    // One reading of the clock decides for all seasons which of them are open.
    const DateTime now = DateTimeHelper::Now();
    auto seasons = season->IsSingle() ? std::vector{season} : season->IncludingRatings(now);
    RatingDetails details;
    std::vector<int> closed;
    for (auto& part : seasons)
        if (part->IsOpen(now))
            details[part->Id] = RateRecords(*part);
        else
            closed.push_back(part->Id);
    // Without closed seasons there is no request at all.
    if (!closed.empty())
        for (auto& [id, scores] : co_await ApiClient::Create<ILiveService>().GetRatingAsync(closed))
            for (auto& [chartId, score] : scores)
                details[id][chartId] = LiveCalculator::CalcNewChartHighScoreRating(score);
    co_return details;
}

} // namespace Zav
