#include "localserver/features/mileage/Mileage.h"
#include "localserver/game/Feature.h"
#include "localserver/game/Rounds.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/RatingRewards.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/ILiveService.h"

namespace LocalServer {
namespace {

using SeasonScores = OrderedMap<int, OrderedMap<int, int>>;

struct RatingSeasons {
    static constexpr std::string_view Key = "RatingSeasons";

    SeasonScores scores;             ///< best solo scores by season and chart; they stop changing when it closes
    OrderedMap<int, int> paidRating; ///< by season, also in later rounds: the rating up to which its rewards were sent

    FIELDS(scores, paidRating)
};

void RecordScores(Player& player, const RatingMaster& season) {
    for (const auto& [chartId, record] : player.data.ChartClearInfos)
        if (const auto chart = ChartMaster::GetOrDefault(chartId);
            chart && record && record->SoloScore > 0 &&
            RatingMusicMaster::GetOrDefault({season.Id, chart->MusicPrimaryKey}))
            player.State<RatingSeasons>().scores[season.Id][chartId] = record->SoloScore;
}

int GetRating(Player& player, const RatingMaster::Row& season) {
    SeasonScores ratings;
    for (const auto& part : season->IsSingle() ? std::vector{season} : season->IncludingRatings(player.now))
        for (const auto& [chartId, score] : player.State<RatingSeasons>().scores[part->Id])
            ratings[part->Id][chartId] = LiveCalculator::CalcNewChartHighScoreRating(score);
    int sum = 0;
    for (const auto& [id, charts] : LiveCalculator::CalcMusicHighScoreRatingsFromRatings(ratings, season->MusicNumber))
        for (const auto& [chartId, rating] : charts)
            sum += rating;
    return sum;
}

/// Sends the rewards of the borders that were passed since the last time.
void UpdateOpenSeasons(Player& player) {
    const auto seasons = RatingMaster::GetOpenRating(player.now);
    for (const auto& season : seasons)
        RecordScores(player, *season);
    for (const auto& season : seasons) {
        const int rating = GetRating(player, season);
        int& paid = player.State<RatingSeasons>().paidRating[season->Id];
        std::vector<Reward> rewards;
        for (const auto& row : GetRatingRewards(*season, player.State<MileageAccount>().status.Rank))
            if (paid < row->RequireRating && row->RequireRating <= rating)
                rewards.push_back(ToReward(*row->Reward()));
        paid = std::max(paid, rating);
        if (!rewards.empty())
            player.Emit(PresentSent{rewards, "For your rating in " + season->Name});
    }
}

/// A season that has ended keeps its scores as a past one. Old scores count in a new season, too, and then twice in one
/// that adds up others. Nothing is paid again, and the next song sends the rewards that are missing.
void BeginSeasonsAnew(Player& player, const CycleBegan& cycle) {
    HandOn<RatingMaster>(player.State<RatingSeasons>().scores,
                         [&](auto& season, auto&) { return FindTerm(season, cycle); });
    for (const auto& season : RatingMaster::GetOpenRating(player.now))
        RecordScores(player, *season);
}

void PrepareVeteran(Player& player, const VeteranPrepared&) {
    for (const auto& season : RatingMaster::GetList())
        if (season->StartDate <= player.now)
            RecordScores(player, *season);
    for (const auto& season : RatingMaster::GetOpenRating(player.now))
        player.State<RatingSeasons>().paidRating[season->Id] = GetRating(player, season);
}

} // namespace

FEATURE(Ratings) {
    feature.Answer(&ILiveService::GetRatingAsync, [](Player& player, const std::vector<int>& seasonIds) {
        SeasonScores scores;
        for (const int id : seasonIds)
            scores[id] = player.State<RatingSeasons>().scores[RatingMaster::Get(id)->Id];
        return scores;
    });
    feature.On<LiveFinished>([](Player& player, const LiveFinished& live) {
        if (live.isCleared)
            UpdateOpenSeasons(player);
    });
    feature.On<CycleBegan>(BeginSeasonsAnew);
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
