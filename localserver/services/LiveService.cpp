/*
 * Connects the calls for single lives to the functions that start, finish and rate them, and adds
 * the unlocking of a difficulty and the summary of high scores. Training lives are accepted
 * without a trace.
 */
#include "localserver/Services.h"
#include "localserver/SoloLive.h"
#include "shared/services/ILiveService.h"

namespace LocalServer {
namespace {

UnlockVanticDifficultyResponse UnlockVantic(Player& player, int chartId) {
    const int ticket = GetValue(CommonValueType::UnlockVanticDefaultStockId);
    // Paid first, so without a ticket nothing is unlocked. The unlocking lasts one day from now
    // and replaces an earlier end for this chart.
    player.Spend(ticket, 1);
    const DateTime end = player.data.VanticDifficultyUnlockLimitDateTimes[chartId] = player.now.AddDays(1);
    return {{{ticket, player.data.Stocks()[ticket]}}, chartId, end};
}

std::pair<HighScoreResponse, std::optional<TopMusicData>> GetHighScores(Player& player, int64_t) {
    HighScoreResponse scores;
    std::optional<TopMusicData> top;
    for (auto& [chartId, record] : player.data.ChartClearInfos) {
        scores.TotalHighScore += record->SoloScore;
        // At equal scores the chart that comes first stays on top.
        if (!top || top->Score < record->SoloScore)
            top = {chartId, record->SoloScore, player.data.ChartHighScoreRatings[chartId]};
    }
    // There is a top whenever there is a record, so this also prevents a division by zero. The
    // average is rounded down: 100 and 201 give 150.
    if (top)
        scores.AverageHighScore = scores.TotalHighScore / int64_t(player.data.ChartClearInfos.size());
    return {scores, top};
}

} // namespace

void Services::AddLives() {
    players.On(&ILiveService::StartSoloLiveAsync, StartSoloLive);
    players.On(&ILiveService::StartTrainingLiveAsync, [](Player&, int) {});
    players.On(&ILiveService::FinishAsync, FinishLive);

    players.On(&ILiveService::CheckUnlockedVanticDifficultyAsync, IsOpen);
    players.On(&ILiveService::UnlockVanticDifficultyAsync, UnlockVantic);

    // Players do not see each other here: whoever asks means himself.
    players.On(&ILiveService::GetFriendScoreAsync, [](Player&, int) { return std::vector<UserClearInfo>(); });
    players.On(&ILiveService::GetTotalRatingAsync, [](Player& player, int64_t) { return GetTotalRating(player); });
    players.On(&ILiveService::GetHighScoreData, GetHighScores);
}

} // namespace LocalServer
