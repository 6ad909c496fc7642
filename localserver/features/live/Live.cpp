/*
 * Connects the live requests to the shared solo live functions, and itself handles the timed
 * unlocking of charts and the summary of a user's high scores.
 */
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Accounts.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/ILiveService.h"

namespace LocalServer {
namespace {

UnlockVanticDifficultyResponse UnlockVantic(Player& player, int chartId) {
    // Refusing an open chart first keeps a ticket from being spent on it.
    Require(!IsOpen(player, chartId));
    const int ticket = GetValue(CommonValueType::UnlockVanticDefaultStockId);
    player.Spend(ticket, 1);
    // The chart stays open for one day from this moment, not until the end of the game day.
    const DateTime end = player.data.VanticDifficultyUnlockLimitDateTimes[chartId] = player.now.AddDays(1);
    return {{{ticket, player.data.Stocks()[ticket]}}, chartId, end};
}

std::pair<HighScoreResponse, std::optional<TopMusicData>> GetHighScores(Player& player, int64_t userId) {
    // This is a copy, so the lookup with `[]` below may add a missing rating without touching the
    // stored user.
    UserResponse user = GetUser(player, userId);
    HighScoreResponse scores;
    std::optional<TopMusicData> top;
    int64_t count = 0;
    for (auto& [chartId, record] : user.ChartClearInfos) {
        if (record->SoloScore == 0) // only played in rooms and medleys
            continue;
        ++count;
        scores.TotalHighScore += record->SoloScore;
        // On equal scores the chart that comes first stays on top.
        if (!top || top->Score < record->SoloScore)
            top = {chartId, record->SoloScore, user.ChartHighScoreRatings[chartId]};
    }
    // Without any solo score the average is left alone, which avoids dividing by zero. Otherwise
    // the fraction is dropped: 1,700,001 over 2 charts gives 850,000.
    if (count > 0)
        scores.AverageHighScore = scores.TotalHighScore / count;
    return {scores, top};
}

} // namespace

FEATURE(Live) {
    feature.Answer(&ILiveService::StartSoloLiveAsync, StartSoloLive);
    // Starting a training live is accepted without changing anything.
    feature.Answer(&ILiveService::StartTrainingLiveAsync, [](Player&, int) {});
    feature.Answer(&ILiveService::FinishAsync,
                   [](Player& player, const LiveFinishRequest& request) { return FinishLive(player, request); });

    feature.Answer(&ILiveService::CheckUnlockedVanticDifficultyAsync,
                   [](Player& player, int chartId) { return IsOpen(player, chartId); });
    feature.Answer(&ILiveService::UnlockVanticDifficultyAsync, UnlockVantic);

    feature.Answer(&ILiveService::GetTotalRatingAsync,
                   [](Player& player, int64_t userId) { return GetTotalRating(GetUser(player, userId)); });
    feature.Answer(&ILiveService::GetHighScoreData, GetHighScores);
    feature.On<LoggedIn>([](Player& player, auto&) { // earlier versions stored the sum of all ratings
        player.data.Profile->HighScoreRating = GetTotalRating(player.data);
    });
}

} // namespace LocalServer
