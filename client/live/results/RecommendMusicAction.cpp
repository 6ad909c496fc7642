/*
 * Encodes how a recommended song was used as plain decimal numbers, whose digit groups can be read
 * apart in the action log.
 */
#include "client/live/results/RecommendMusicAction.h"

#include "client/api/ActionLog.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/saves/RecommendSaveData.h"

namespace Zav {

void RecommendMusicAction::SendKPIData(int reasonId, const ChartModel& chart, const LiveStartInfo& liveStartInfo) {
    // Reason 12, difficulty value 3, skipping on and a multiplayer live give 12,030,101.
    const int64_t value = int64_t(reasonId) * 1'000'000 + int(chart.Master->Difficulty) * 10'000 +
                          (RecommendSaveData::Load().IsSkipRecommend() ? 100 : 0) + (liveStartInfo.IsMulti ? 1 : 0);
    SendAsync(ActionLogType::UseRecommendMusic, value).Forget();
}

int64_t RecommendMusicAction::ReasonListToNumber(std::span<const int> reasonIds) {
    // {7, 12} becomes 7012, and an empty list 0.
    uint64_t number = 0;
    for (int id : reasonIds)
        number = number * 1000 + uint64_t(id);
    return int64_t(number);
}

} // namespace Zav
